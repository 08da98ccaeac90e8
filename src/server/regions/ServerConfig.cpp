#include "server/regions/ServerConfig.h"

#include "core/content/Loader.h"

using GameFramework::GameConfig, GameFramework::ServerRegion;

Ref<ServerConfig> ServerConfig::LoadConfig() {
  return Loader::SettingsOrDefaults<ServerConfig>("ServerConfig_" + GameConfig::ChannelId(), "ServerConfig");
}

std::string ServerConfig::Url() { return GetUrl(GameConfig::Region()); }
std::string ServerConfig::GetUrl(ServerRegion region) {
  const auto config = LoadConfig();
  const auto url = config->Urls.find(region);
  return url == config->Urls.end() ? "" : url->second;
}
int ServerConfig::TimeOut() { return LoadConfig()->CallTimeOut; }

std::string ServerConfig::PathUrl(const std::string& page) {
  constexpr std::string_view kIndex = "index";
  std::string url = Url();
  for (size_t at = 0; (at = url.find(kIndex, at)) != std::string::npos; at += page.size()) {
    url.replace(at, kIndex.size(), page);
  }
  return url;
}
std::string ServerConfig::PageUrl(const std::string& page) {
  return PathUrl(page) + "?channelId=" + GameConfig::ChannelId();
}
std::string ServerConfig::RateUrl() { return PageUrl("Rate"); }
std::string ServerConfig::StoreUrl() { return PageUrl("Store"); }
std::string ServerConfig::GetPromotionUrl(const std::string& product) { return PageUrl("Promotion") + "&p=" + product; }
