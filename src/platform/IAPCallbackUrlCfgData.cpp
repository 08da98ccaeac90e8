/*
 * Keeps a map from channel id to payment callback address and looks a channel up by its exact id
 * first, then, if it is a listed one, under the shared entry.
 */
#include "platform/IAPCallbackUrlCfgData.h"

#include "config/CfgRows.h"
#include "engine/text/Letters.h"

namespace Tarn {

/// Channels that share one entry, unless they have their own.
static constexpr std::string_view kChannelSdkChannels[] = {"uc",    "huawei", "vivo", "downjoy", "wdj",
                                                           "qihoo", "baidu",  "mi",   "official"};
static constexpr const char* kSharedEntry = "Gannet";

std::string IAPCallbackUrlCfgData::ConfigFileName() const { return "iapCallbackUrl"; }
void IAPCallbackUrlCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  // Leaves before the clearing, so that a failed read doesn't empty the map.
  if (!rows) return;
  _urls.clear();
  rows.Fill(_urls);
}

std::optional<std::string> IAPCallbackUrlCfgData::GetCallbackUrl(const std::string& channelId) const {
  auto url = _urls.find(channelId);
  // Only this test ignores case: "UC" without an entry of its own matches "uc" in the list and
  // gets the shared one.
  if (url == _urls.end() && std::ranges::count(kChannelSdkChannels, InSmallLetters(channelId)))
    url = _urls.find(kSharedEntry);
  return url == _urls.end() ? std::nullopt : std::optional(url->second);
}

}  // namespace Tarn
