#pragma once
#include <map>
#include <optional>
#include <vector>

#include "config/TextCfgData.h"
#include "config/places/Coord.h"
#include "config/places/TerrainName.h"

enum class GameMode;

/// Where battles begin.
class BirthPointCfgData : public TextCfgData {
 public:
  using Points = std::vector<Ref<Coord>>;

  std::string ConfigFileName() const override { return "birthPointData"; }
  /// None when the file has no places for the mode in this landscape.
  std::optional<Points> GetBirthPoints(GameMode gameMode, TerrainName terrainName) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<GameMode, std::map<TerrainName, Points>> _data;
};
