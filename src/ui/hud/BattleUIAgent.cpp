#include "ui/hud/BattleUIAgent.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/ShakeType.h"
#include "battle/presentation/effects/hits/BulletHoleControl.h"
#include "battle/presentation/effects/hits/MissileDamageEffect.h"
#include "core/events/Messenger.h"
#include "text/LanguageManager.h"
#include "ui/hud/HUDPage.h"
#include "ui/hud/TextManager.h"
#include "ui/hud/panels/HUDTopDataAdapter.h"
#include "ui/pages/PageMgr.h"

static constexpr const char* kPage = "HUDPage";

void BattleUIAgent::Construct() {}
void BattleUIAgent::Release() {}

// ---------------------------------------------------------------- the page

void BattleUIAgent::BringInHUD() { PageMgr::ShowBasePage(kPage); }
void BattleUIAgent::BringOutHUD() { PageMgr::Hide(kPage); }
void BattleUIAgent::HideHUDWithoutMovement() { PageMgr::Hide(kPage); }

Ref<TarnGUI::HUDPage> BattleUIAgent::Hud() { return PageMgr::GetPage(kPage, nullptr, false).As<TarnGUI::HUDPage>(); }
Ref<HUDTopDataAdapter> BattleUIAgent::TopDataAdapter() {
  const auto hud = Hud();
  return hud ? hud->TopDataAdapter : nullptr;
}

void BattleUIAgent::GameOver() {
  if (const auto hud = Hud()) hud->GameOver();
  if (const auto marks = PageMgr::UIParent()->Find("BattleMarks")) marks->SetActive(false);
}
void BattleUIAgent::UpdateTime(float time) {
  if (const auto hud = Hud()) hud->DoUpdateTime(time);
  if (const auto top = TopDataAdapter()) top->DoUpdateTime(time);
}
void BattleUIAgent::UpdatePingColor(bool active) {
  if (const auto hud = Hud()) hud->IsOutOfRealtimeRoom = active;
}
void BattleUIAgent::EnableEnergyAnim(bool active) {
  if (const auto hud = Hud()) hud->EnableEnergyAnim(active);
}

// ---------------------------------------------------------------- its top

void BattleUIAgent::UpdateWave_Survival(int wave) {
  if (const auto top = TopDataAdapter()) top->UpdateWave_Survival(wave);
}
void BattleUIAgent::UpdateWave_Boss(int currentWave, int maxWave) {
  if (const auto top = TopDataAdapter()) top->UpdateWave_Boss(currentWave, maxWave);
}
void BattleUIAgent::UpdateSubtask_Boss(int subtaskType, const Value& value) {
  if (const auto top = TopDataAdapter()) top->UpdateSubtask_Boss(subtaskType, value);
}
void BattleUIAgent::UpdateTime_Duel(float gameTime) {
  if (const auto top = TopDataAdapter()) top->UpdateTime_Duel(gameTime);
}
void BattleUIAgent::UpdateScore_Duel(int myScore, int opponentScore) {
  if (const auto top = TopDataAdapter()) top->UpdateScore_Duel(myScore, opponentScore);
}
void BattleUIAgent::UpdateKillCount_Duel(int killCount) {
  if (const auto top = TopDataAdapter()) top->UpdateKillCount_Duel(killCount);
}
void BattleUIAgent::UpdateWave_CannonOnly(int currentWave, int maxWave) {
  if (const auto top = TopDataAdapter()) top->UpdateWave_CannonOnly(currentWave, maxWave);
}
void BattleUIAgent::UpdateHitRate_CannonOnly(float hitRate) {
  if (const auto top = TopDataAdapter()) top->UpdateHitRate_CannonOnly(hitRate);
}
void BattleUIAgent::UpdateKillCount_Scuffle(int killCount) {
  if (const auto top = TopDataAdapter()) top->UpdateKillCount_Scuffle(killCount);
}
void BattleUIAgent::UpdateTime_Scuffle(float gameTime) {
  if (const auto top = TopDataAdapter()) top->UpdateTime_Scuffle(gameTime);
}
void BattleUIAgent::UpdateRank_Scuffle(int myRank, int totalCount) {
  if (const auto top = TopDataAdapter()) top->UpdateRank_Scuffle(myRank, totalCount);
}
void BattleUIAgent::UpdateTime_LevelRace(float time) {
  if (const auto top = TopDataAdapter()) top->UpdateTime_LevelRace(time);
}
void BattleUIAgent::UpdateScore_LevelRace2(int myScore, int targetScore) {
  if (const auto top = TopDataAdapter()) top->UpdateScore_LevelRace2(myScore, targetScore);
}
void BattleUIAgent::UpdateTime_LevelRace2(float time) {
  if (const auto top = TopDataAdapter()) top->UpdateTime_LevelRace2(time);
}
void BattleUIAgent::UpdateWave_NavalBattle(int wave, int maxWave) {
  if (const auto top = TopDataAdapter()) top->UpdateWave_NavalBattle(wave, maxWave);
}
void BattleUIAgent::UpdateFightTime_NavalBattle(float fightTime, Color color) {
  if (const auto top = TopDataAdapter()) top->UpdateFightTime_NavalBattle(fightTime, color);
}
void BattleUIAgent::UpdateDisplay_NavalBattle(bool hasCountdown) {
  if (const auto top = TopDataAdapter()) top->UpdateDisplay_NavalBattle(hasCountdown);
}
void BattleUIAgent::UpdateAim_NavalBattle(const std::string& aim) {
  if (const auto top = TopDataAdapter()) top->UpdateAim_NavalBattle(aim);
}
void BattleUIAgent::HideNavalBattleFightStatus(bool) {}  // the panel has nothing more to hide

// ---------------------------------------------------------------- warnings

void BattleUIAgent::WarningTime(float time, float sustain) {
  const std::string seconds = std::to_string(static_cast<int>(std::floor(time)));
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
