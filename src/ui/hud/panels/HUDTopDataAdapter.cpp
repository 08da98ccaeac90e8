#include "ui/hud/panels/HUDTopDataAdapter.h"

#include "app/content/Loader.h"
#include "engine/ui/layout/Box.h"
#include "net/realtime/GameRoomMgr.h"
#include "ui/hud/ModeTemplates.h"
#include "ui/hud/panels/OfflineTopData.h"

// ---------------------------------------------------------------- the mode's panel

void HUDTopDataAdapter::Init(GameMode gameMode) {
  _mode = gameMode;
  _waiting = ModeTemplates::Of(gameMode).TopPanel;
}

void HUDTopDataAdapter::Update() {
  if (!_waiting.empty() && GameRoomMgr::Inst()->FinishLoadBattlefield) CreateTopDataArea();
}

void HUDTopDataAdapter::CreateTopDataArea() {
  const auto panel = Instantiate(Loader::UIPrefabLoader(std::exchange(_waiting, "")), &Owner());
  if (!panel) return;
  Box::Need(*panel).AnchoredPosition = glm::vec2(anchorPos);
  topData = panel->Get<InGameTopData>();
  if (topData) topData->Init(_mode);
}

// ---------------------------------------------------------------- its numbers

/// Calls a method of the panel, if it is of that kind.
template <class Panel, class... A, class... B>
static void Tell(const Ref<InGameTopData>& data, void (Panel::*show)(A...), B... values) {
  if (const Ref<Panel> panel = data.As<Panel>()) (*panel.*show)(values...);
}

void HUDTopDataAdapter::DoUpdateTime(float time) { Tell(topData, &TimeInGameTopData::UpdateTime, time); }
void HUDTopDataAdapter::UpdateWave_Survival(int wave) { Tell(topData, &InGameTopData_Survive::UpdateWave, wave); }
void HUDTopDataAdapter::UpdateWave_Boss(int currentWave, int maxWave) {
  Tell(topData, &InGameTopData_Boss::UpdateWave, currentWave, maxWave);
}
void HUDTopDataAdapter::UpdateSubtask_Boss(int subtaskType, const Value& value) {
  Tell(topData, &InGameTopData_Boss::UpdateSubtask, static_cast<CareerSubtaskType>(subtaskType), value);
}
void HUDTopDataAdapter::UpdateTime_Duel(float gameTime) { Tell(topData, &InGameTopData_Duel::UpdateTime, gameTime); }
void HUDTopDataAdapter::UpdateScore_Duel(int myScore, int opponentScore) {
  Tell(topData, &InGameTopData_Duel::UpdateScore, myScore, opponentScore);
}
void HUDTopDataAdapter::UpdateKillCount_Duel(int killCount) {
  Tell(topData, &InGameTopData_Duel::UpdateKillCount, killCount);
}
void HUDTopDataAdapter::UpdateWave_CannonOnly(int currentWave, int maxWave) {
  Tell(topData, &InGameTopData_CannonOnly::UpdateWave, currentWave, maxWave);
}
void HUDTopDataAdapter::UpdateHitRate_CannonOnly(float hitRate) {
  Tell(topData, &InGameTopData_CannonOnly::UpdateHitRate, hitRate);
}
void HUDTopDataAdapter::UpdateKillCount_Scuffle(int killCount) {
  Tell(topData, &InGameTopData_Scuffle::UpdateKillCount, killCount);
}
void HUDTopDataAdapter::UpdateTime_Scuffle(float gameTime) {
  Tell(topData, &InGameTopData_Scuffle::UpdateTime, gameTime);
}
void HUDTopDataAdapter::UpdateRank_Scuffle(int myRank, int totalCount) {
  Tell(topData, &InGameTopData_Scuffle::UpdateRank, myRank, totalCount);
}
void HUDTopDataAdapter::UpdateTime_LevelRace(float time) { Tell(topData, &InGameTopData_LevelRace::UpdateTime, time); }
void HUDTopDataAdapter::UpdateScore_LevelRace2(int myScore, int targetScore) {
  Tell(topData, &InGameTopData_LevelRace2::UpdateScore, myScore, targetScore);
}
void HUDTopDataAdapter::UpdateTime_LevelRace2(float time) {
  Tell(topData, &InGameTopData_LevelRace2::UpdateTime, time);
}
void HUDTopDataAdapter::UpdateWave_NavalBattle(int wave, int maxWave) {
  Tell(topData, &InGameTopData_Naval::UpdateWave2, wave, maxWave);
}
void HUDTopDataAdapter::UpdateFightTime_NavalBattle(float fightTime, Color color) {
  Tell(topData, &InGameTopData_Naval::UpdateTime, fightTime, color);
}
void HUDTopDataAdapter::UpdateDisplay_NavalBattle(bool hasCountdown) {
  if (const auto panel = topData.As<InGameTopData_Naval>()) panel->HasCountdown = hasCountdown;
}
void HUDTopDataAdapter::UpdateAim_NavalBattle(const std::string& aim) {
  if (const auto panel = topData.As<InGameTopData_Naval>()) panel->Aim = aim;
}
