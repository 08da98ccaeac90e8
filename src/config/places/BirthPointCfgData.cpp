/*
 * Reads starting places, grouped first by game mode and then by terrain, and hands out the list
 * for one such pair. Each place is a text with position and angle on either side of a "|", which
 * becomes a `Coord`. A mode or terrain that comes twice is an error and ends the loading.
 */
#include "config/places/BirthPointCfgData.h"

#include "config/CfgRows.h"
#include "core/data/Extensions.h"

template <class K, class V>
static void AddNew(std::map<K, V>& map, K key, V value) {
  if (!map.emplace(key, std::move(value)).second) throw FormatError(EnumName(key) + " comes twice.");
}

static BirthPointCfgData::Points ReadPoints(const Value& texts) {
  BirthPointCfgData::Points points;
  for (const Value& text : texts.Items()) {
    const std::string point = text.As<std::string>();
    const auto parts = Split(point, '|');
    // A text without exactly two parts is passed over, so the list can be shorter than the file's.
    if (parts.size() != 2) continue;
    auto coord = New<Coord>();
    coord->Position = ToVector3(parts[0]);
    coord->Angle = ToVector3(parts[1]);
    points.push_back(std::move(coord));
  }
  return points;
}

void BirthPointCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  _data.clear();
  try {
    rows.Each<GameMode>([&](GameMode mode, const Value& row) {
      // Collected apart from `_data`, so that a mode whose row fails halfway is not stored in
      // part.
      std::map<TerrainName, Points> terrains;
      for (const auto& [terrain, texts] : row.Entries()) {
        AddNew(terrains, DataUtil::Parse<TerrainName>(terrain.Text), ReadPoints(texts));
      }
      AddNew(_data, mode, std::move(terrains));
    });
  } catch (const std::exception& error) {
    Log::Exception(error);  // the modes that were read before can still be played
  }
}

std::optional<BirthPointCfgData::Points> BirthPointCfgData::GetBirthPoints(GameMode gameMode,
                                                                           TerrainName terrainName) const {
  const auto mode = _data.find(gameMode);
  if (mode == _data.end()) return {};
  const auto points = mode->second.find(terrainName);
  // A terrain with an empty list still gives a list, not `nullopt`.
  return points == mode->second.end() ? std::nullopt : std::optional(points->second);
}
