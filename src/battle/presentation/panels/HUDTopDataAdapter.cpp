#include "battle/presentation/panels/HUDTopDataAdapter.h"

#include "battle/flow/BattleMode.h"
#include "battle/presentation/panels/InGameTopData.h"
#include "core/content/Loader.h"
#include "engine/ui/layout/Box.h"
#include "net/realtime/GameRoomMgr.h"

void HUDTopDataAdapter::Init(GameMode gameMode) {
  _mode = gameMode;
  _waiting = BattleMode::Of(gameMode).TopPanel;
}

void HUDTopDataAdapter::Update() {
  if (!_waiting.empty() && GameRoomMgr::Inst()->FinishLoadBattlefield) CreateTopDataArea();
}

void HUDTopDataAdapter::CreateTopDataArea() {
  const auto panel = Instantiate(Loader::UIPrefabLoader(std::exchange(_waiting, "")), &Owner());
  if (!panel) return;
  Box::Need(*panel).AnchoredPosition = glm::vec2(anchorPos);
  topData = panel->Get<TarnGUI::InGameTopData>();
  if (topData) topData->Init(_mode);
}
