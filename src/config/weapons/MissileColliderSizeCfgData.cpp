/*
 * Reads one size for each game mode, and a default for modes without one.
 */
#include "config/weapons/MissileColliderSizeCfgData.h"

#include "config/CfgRows.h"

void MissileColliderSizeCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  try {
    // The right side of the assignment runs first, so a size that throws while it is converted
    // leaves no entry of 0 for its mode.
    rows.Each<std::string>([&](const std::string& key, const Value& size) {
      (key == "Default" ? _defaultSize : _colliderSizes[DataUtil::Parse<GameMode>(key)]) = FromValue<float>(size);
    });
  } catch (const std::exception& error) {
    Log::Exception(error);  // the modes that were read before keep their sizes
  }
}

float MissileColliderSizeCfgData::GetColliderSize(GameMode gameMode) const {
  const auto size = _colliderSizes.find(gameMode);
  return size == _colliderSizes.end() ? _defaultSize : size->second;
}
