#include "server/regions/ServerConfig.h"

#include "core/content/Loader.h"

using GameFramework::GameConfig, GameFramework::ServerRegion;

[[clang::no_destroy]] Ref<ServerConfig> ServerConfig::_inst;

void ServerConfig::LoadConfig() {
  _inst = Loader::ScriptableConfigLoader<ServerConfig>("ServerConfig_" + GameConfig::ChannelId());
  if (!_inst) _inst = Loader::ScriptableConfigLoader<ServerConfig>("ServerConfig");
  if (!_inst) _inst = New<ServerConfig>();
}
const ServerConfig& ServerConfig::Inst() {
  if (!_inst) LoadConfig();
  return *_inst;
}

std::string ServerConfig::Url() { return GetUrl(GameConfig::Region()); }
std::string ServerConfig::GetUrl(ServerRegion region) {
  const auto url = Inst().Urls.find(region);
  return url == Inst().Urls.end() ? "" : url->second;
}
int ServerConfig::TimeOut() { return Inst().CallTimeOut; }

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
