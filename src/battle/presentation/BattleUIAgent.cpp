#include "battle/presentation/BattleUIAgent.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/ShakeType.h"
#include "battle/presentation/effects/hits/BulletHoleControl.h"
#include "battle/presentation/effects/hits/MissileDamageEffect.h"
#include "battle/presentation/panels/HUDTopDataAdapter.h"
#include "battle/presentation/panels/OfflineTopData.h"
#include "battle/presentation/texts/TextManager.h"
#include "core/events/Messenger.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/hud/HUDPage.h"
#include "ui/pages/PageMgr.h"

using namespace TarnGUI;

static constexpr const char* kPage = "HUDPage";

// ---------------------------------------------------------------- the page

void BattleUIAgent::BringInHUD() { PageMgr::ShowBasePage(kPage); }
void BattleUIAgent::BringOutHUD() { PageMgr::Hide(kPage); }
void BattleUIAgent::HideHUDWithoutMovement() { PageMgr::Hide(kPage); }

Ref<HUDPage> BattleUIAgent::Hud() { return PageMgr::GetPage(kPage, nullptr, false).As<HUDPage>(); }

void BattleUIAgent::GameOver() {
  if (const auto hud = Hud()) hud->GameOver();
  HideWaringTime();
  HideCountdownTime();
  for (const char* const overlay : {"BattleHits", "BattleMarks"}) {
    if (const auto shown = PageMgr::UIParent()->Parent()->Find(overlay)) shown->SetActive(false);
  }
}
void BattleUIAgent::UpdatePingColor(bool active) {
  if (const auto hud = Hud()) hud->IsOutOfRealtimeRoom = active;
}
void BattleUIAgent::EnableEnergyAnim(bool active) {
  if (const auto hud = Hud()) hud->EnableEnergyAnim(active);
}

// ---------------------------------------------------------------- the mode's panel

/// None before the landscape is there, and where the mode has another one.
template <class Panel>
static Ref<Panel> TopPanel() {
  const auto hud = BattleUIAgent::Hud();
  return hud && hud->TopDataAdapter ? hud->TopDataAdapter->topData.As<Panel>() : nullptr;
}
template <class Panel, class... Numbers>
static void Tell(void (Panel::*update)(Numbers...), std::type_identity_t<Numbers>... numbers) {
  if (const auto panel = TopPanel<Panel>()) (*panel.*update)(numbers...);
}

void BattleUIAgent::UpdateTime(float time) {
  if (const auto hud = Hud()) hud->DoUpdateTime(time);
  Tell(&TimeInGameTopData::UpdateTime, time);
}
void BattleUIAgent::UpdateWave_Survival(int wave) { Tell(&InGameTopData_Survive::UpdateWave, wave); }
void BattleUIAgent::UpdateWave_Boss(int currentWave, int maxWave) {
  Tell(&InGameTopData_Boss::UpdateWave, currentWave, maxWave);
}
void BattleUIAgent::UpdateSubtask_Boss(CareerSubtaskType taskType, const Value& value) {
  Tell(&InGameTopData_Boss::UpdateSubtask, taskType, value);
}
void BattleUIAgent::UpdateTime_Duel(float gameTime) { Tell(&InGameTopData_Duel::UpdateTime, gameTime); }
void BattleUIAgent::UpdateScore_Duel(int myScore, int oppoScore) {
  Tell(&InGameTopData_Duel::UpdateScore, myScore, oppoScore);
}
void BattleUIAgent::UpdateKillCount_Duel(int killCnt) { Tell(&InGameTopData_Duel::UpdateKillCount, killCnt); }
void BattleUIAgent::UpdateWave_CannonOnly(int currentWave, int maxWave) {
  Tell(&InGameTopData_CannonOnly::UpdateWave, currentWave, maxWave);
}
void BattleUIAgent::UpdateHitRate_CannonOnly(float hitRate) { Tell(&InGameTopData_CannonOnly::UpdateHitRate, hitRate); }
void BattleUIAgent::UpdateKillCount_Scuffle(int killCnt) { Tell(&InGameTopData_Scuffle::UpdateKillCount, killCnt); }
void BattleUIAgent::UpdateTime_Scuffle(float gameTime) { Tell(&InGameTopData_Scuffle::UpdateTime, gameTime); }
void BattleUIAgent::UpdateRank_Scuffle(int myRank, int totalCnt) {
  Tell(&InGameTopData_Scuffle::UpdateRank, myRank, totalCnt);
}
void BattleUIAgent::UpdateTime_LevelRace(float time) { Tell(&InGameTopData_LevelRace::UpdateTime, time); }
void BattleUIAgent::UpdateScore_LevelRace2(int myScore, int targetScore) {
  Tell(&InGameTopData_LevelRace2::UpdateScore, myScore, targetScore);
}
void BattleUIAgent::UpdateTime_LevelRace2(float time) { Tell(&InGameTopData_LevelRace2::UpdateTime, time); }
void BattleUIAgent::UpdateWave_NavalBattle(int wave, int maxWave) {
  Tell(&InGameTopData_Naval::UpdateWave2, wave, maxWave);
}
void BattleUIAgent::UpdateFightTime_NavalBattle(float fightTime, Color color) {
  Tell(&InGameTopData_Naval::UpdateTime, fightTime, color);
}
void BattleUIAgent::UpdateDisplay_NavalBattle(bool hasCountdown) {
  if (const auto panel = TopPanel<InGameTopData_Naval>()) panel->HasCountdown = hasCountdown;
}
void BattleUIAgent::UpdateAim_NavalBattle(const std::string& aim) {
  if (const auto panel = TopPanel<InGameTopData_Naval>()) panel->Aim = aim;
}

// ---------------------------------------------------------------- warnings

void BattleUIAgent::WarningTime(float time, float sustain) {
  const std::string seconds = LocalNumbers::Text(static_cast<int>(std::floor(time)));
  WarningTime(LanguageManager::GetValue("TimeRemaining") + ": " + seconds, sustain);
}
void BattleUIAgent::WarningTime(const std::string& val, float sustain) {
  if (TextManager::Exist()) TextManager::Inst()->ShowWarningTime(val, sustain);
}
void BattleUIAgent::HideWaringTime() {
  if (TextManager::Exist()) TextManager::Inst()->HideWarningTime();
}
void BattleUIAgent::CountdownTime(int time) {
  UnitsAudioHelper::PlayeUIClip("Clock");
  if (TextManager::Exist()) TextManager::Inst()->ShowCountdownTime(static_cast<float>(time));
}
void BattleUIAgent::HideCountdownTime() {
  if (TextManager::Exist()) TextManager::Inst()->HideCountdownTime();
}
void BattleUIAgent::WarnOfEnd(float lastTime, float time) {
  const auto passes = [=](float moment) { return time < moment && lastTime >= moment; };
  if (passes(31)) WarningTime(LanguageManager::GetValue("PVP30SecLeft"), 2);
  if (passes(13)) WarningTime(LanguageManager::GetValue("PVPEndIn"), 1.5f);
  const int second = static_cast<int>(std::floor(time));
  if (time < 11 && second >= 1 && second != static_cast<int>(std::floor(lastTime))) CountdownTime(second);
}

// ---------------------------------------------------------------- the player was hit

void BattleUIAgent::ShowCannonDamage() {
  if (!_bulletHoles) _bulletHoles = FindFirst<BulletHoleControl>();
  if (!_bulletHoles) return;
  _bulletHoles->ShowBulletHole();
  Messenger::Broadcast("ShakeCameraBegin", ShakeType::ShootByCannon, MessengerMode::DontRequireListener);
}
void BattleUIAgent::ShowMissileDamage() {
  if (!_missileDamage) _missileDamage = FindFirst<MissileDamageEffect>();
  if (!_missileDamage) return;
  _missileDamage->Enable();
  Messenger::Broadcast("ShakeCameraBegin", ShakeType::ShootByMissile, MessengerMode::DontRequireListener);
}
