#pragma once
#include <map>
#include <vector>

#include "config/TextCfgData.h"
#include "config/planes/PlaneCategory.h"
#include "config/races/LevelRaceData.h"

/// The levels of the level race.
class LevelRaceCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "levelRaceData"; }

  /// The levels of all classes, one after the other.
  std::vector<Ref<LevelRaceData>> DataList;

  /// None when there is no such level.
  Ref<LevelRaceData> GetLevelRaceData(LevelRaceType raceType, int level) const;
  int GetMaxLevel(LevelRaceType raceType) const;
  bool IsOpen(LevelRaceType raceType) const;
  /// The class of planes that may take part.
  PlaneCategory GetMatchCategory(LevelRaceType raceType) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<LevelRaceType, bool> _open;
};
