/*
 * Keeps the limits of the flying space: sky offset and minimum height for each terrain, and one
 * ceiling and one side limit for all. `Load` reads the two terrain tables from their own sections
 * and the common limits from the top level of the same file.
 */
#include "config/places/TerrainBoundaryCfgData.h"

#include "config/CfgRows.h"

static void Read(const CfgRows& rows, std::map<TerrainName, float>& heights) {
  // Without the section, the heights from before stay.
  if (!rows) return;
  heights.clear();
  rows.Each<TerrainName>([&](TerrainName terrain, const Value& height) {
    if (!heights.emplace(terrain, FromValue<float>(height)).second) throw FormatError("The terrain comes twice.");
  });
}
void TerrainBoundaryCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  Read(rows.Section("SkyBoxOffset"), _skyboxOffset);
  Read(rows.Section("MinHeight"), _minHeight);
  // This pass meets the sections' keys too and ignores them. A limit that is absent keeps its
  // value, at first 4500 or 9000.
  rows.Each<std::string>([&](const std::string& key, const Value& value) {
    if (key == "MaxHeight") _maxHeight = FromValue<float>(value);
    if (key == "HorizLimit") _horizLimit = FromValue<float>(value);
  });
}

static float Find(const std::map<TerrainName, float>& heights, TerrainName terrain) {
  const auto height = heights.find(terrain);
  return height == heights.end() ? 0 : height->second;
}
float TerrainBoundaryCfgData::GetSkyboxOffset(TerrainName terrainName) const {
  return Find(_skyboxOffset, terrainName);
}
float TerrainBoundaryCfgData::GetMinHeight(TerrainName terrainName) const { return Find(_minHeight, terrainName); }

bool TerrainBoundaryCfgData::IsOutHorizLimit(glm::vec3 pos) const {
  // The area is a square around the origin, and its edge still belongs to it: x = 9000 is inside
  // by default, whereas a height of exactly 4500 is already out.
  return std::abs(pos.x) > _horizLimit || std::abs(pos.z) > _horizLimit;
}
bool TerrainBoundaryCfgData::IsOutOfTerrain(glm::vec3 position) const {
  return IsOutHorizLimit(position) || position.y >= _maxHeight;
}
