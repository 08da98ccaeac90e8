#pragma once
#include <glm/vec3.hpp>
#include <map>

#include "config/TextCfgData.h"
#include "config/places/TerrainName.h"

/// How far planes may fly in each terrain.
class TerrainBoundaryCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "terrainBoundaryData"; }

  /// How much higher the sky stands in this landscape.
  float GetSkyboxOffset(TerrainName terrainName) const;
  float GetMinHeight(TerrainName terrainName) const;
  float GetMaxHeight() const { return _maxHeight; }
  /// Whether a place is outside to the sides. `IsOutOfTerrain` looks at its height, too.
  bool IsOutHorizLimit(glm::vec3 pos) const;
  bool IsOutOfTerrain(glm::vec3 position) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<TerrainName, float> _skyboxOffset;
  std::map<TerrainName, float> _minHeight;
  float _maxHeight = 4500;
  float _horizLimit = 9000;
};
