#pragma once
#include <map>
#include <string>

#include "core/content/GameConfig.h"
#include "engine/asset/Asset.h"

/// Where the game servers are: one for each region.
class ServerConfig : public Asset {
 public:
  /// The game server of the current region. Empty when the settings don't tell.
  static std::string Url();
  static std::string GetUrl(GameFramework::ServerRegion region);
  /// Seconds that a call may take.
  static int TimeOut();

  /// Another part of the same server.
  static std::string PathUrl(const std::string& page);

  // ---- its web pages
  static std::string RateUrl();
  static std::string StoreUrl();
  static std::string GetPromotionUrl(const std::string& product);

  /// The settings of this store, or else those for all.
  static Ref<ServerConfig> LoadConfig();

  // What the settings' file says.
  std::map<GameFramework::ServerRegion, std::string> Urls;
  int CallTimeOut = 30;

 private:
  static std::string PageUrl(const std::string& page);
};
