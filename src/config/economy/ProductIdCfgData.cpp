/*
 * Translates the game's own product key into the store's id, using the table for the channel of
 * this build.
 */
#include "config/economy/ProductIdCfgData.h"

#include "core/content/GameConfig.h"
#include "engine/type/Log.h"

void ProductIdCfgData::LoadConfig(const Ref<Object>& settings) {
  if (settings) _settings = FromValue<Ref<ProductIdData>>(settings);
}

std::string ProductIdCfgData::FindProductID(const std::string& primaryKey) const {
  const auto& channels = _settings->PlatformProductId;
  auto channel = channels.find(GameFramework::GameConfig::ChannelId());
  // "Default" steps in only for a channel that isn't listed. A listed channel that lacks the key
  // doesn't fall back to it.
  if (channel == channels.end()) channel = channels.find("Default");
  if (channel != channels.end()) {
    const auto product = channel->second.find(primaryKey);
    if (product != channel->second.end()) return product->second;
  }
  Log::Error("不存在该主键!");
  return "";
}
