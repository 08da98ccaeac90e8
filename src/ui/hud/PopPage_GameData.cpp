#include "ui/hud/PopPage_GameData.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleMode.h"

namespace TarnGUI {

void PopPage_GameData::OnCreate() {
  PrefabLoader->PrefabPath = BattleMode::Of(BattleContext::GameMode).Scoreboard;
  if (!PrefabLoader->PrefabPath.empty()) PrefabLoader->LoadPrefab();
}

}  // namespace TarnGUI
