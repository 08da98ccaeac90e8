#pragma once
#include <string>
#include <vector>

#include "engine/asset/Asset.h"

namespace GameFramework {

/// The store that a build is for.
enum class Platform { Official, AppStore, GooglePlay, China, Amazon };
enum class ServerRegion { Global, China };

/// What differs between the stores.
struct PlatformConfig {
  std::string ChannelId;
  std::string DisplayVersion = "1.0.0";
  GameFramework::Platform Platform = GameFramework::Platform::Official;
  ServerRegion Region = ServerRegion::Global;
  std::string Version = "1.0.0";
};

/// What this build was made for: a built-in asset, read when it is first asked. Changes last as long as the program.
class GameConfig : public Asset {
 public:
  // Of the present platform. All throw NullReference when the asset is missing.
  static GameFramework::Platform Platform() { return Config().Platform; }
  static std::string& ChannelId() { return Config().ChannelId; }
  static ServerRegion& Region() { return Config().Region; }
  static const std::string& Version() { return Config().Version; }
  static const std::string& DisplayVersion() { return Config().DisplayVersion; }
  /// The name of the game that update servers know.
  static const std::string& GameSymbol() { return LoadConfig()->Symbol; }

  // What the asset's file says.
  GameFramework::Platform CurrentPlatform = GameFramework::Platform::Official;
  std::vector<PlatformConfig> PlatformConfigs;  // one for each platform, in their order
  std::string Symbol;

  GameConfig();
  PlatformConfig& CurrentConfig() { return PlatformConfigs.at(static_cast<size_t>(CurrentPlatform)); }

 private:
  static const Ref<GameConfig>& LoadConfig();
  static PlatformConfig& Config() { return LoadConfig()->CurrentConfig(); }
};

/// Questions about the store that sold the game.
struct GameConfigExtensions {
  static bool IsAdmobChannel() { return GameConfig::ChannelId() == "GooglePlay_Admob"; }
  static bool IsAmazonChannel() { return GameConfig::ChannelId() == "Amazon_Tarn"; }
};

}  // namespace GameFramework
