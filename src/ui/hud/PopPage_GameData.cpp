#include "ui/hud/PopPage_GameData.h"

#include "battle/flow/BattleContext.h"
#include "ui/hud/ModeTemplates.h"

namespace TarnGUI {

void PopPage_GameData::OnCreate() {
  PrefabLoader->PrefabPath = ModeTemplates::Of(BattleContext::GameMode).Scoreboard;
  if (!PrefabLoader->PrefabPath.empty()) PrefabLoader->LoadPrefab();
}
void PopPage_GameData::OnBringIn() {}
void PopPage_GameData::OnTapClose() { Hide(); }

}  // namespace TarnGUI
