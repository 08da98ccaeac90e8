#include "core/content/GameConfig.h"

#include "engine/asset/Resources.h"

namespace GameFramework {

GameConfig::GameConfig() {
  for (int i = 0; i <= static_cast<int>(GameFramework::Platform::Amazon); i++) {
    PlatformConfigs.push_back({.Platform = static_cast<GameFramework::Platform>(i)});
  }
}

const Ref<GameConfig>& GameConfig::LoadConfig() {
  static const auto& config = *new Ref(Resources::Load<GameConfig>("GameConfig"));  // never destroyed
  return config;
}

}  // namespace GameFramework
