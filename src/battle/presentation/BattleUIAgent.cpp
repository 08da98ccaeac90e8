#include "battle/presentation/BattleUIAgent.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/ShakeType.h"
#include "battle/presentation/effects/hits/BulletHoleControl.h"
#include "battle/presentation/effects/hits/MissileDamageEffect.h"
#include "battle/presentation/panels/HUDTopDataAdapter.h"
#include "battle/presentation/texts/TextManager.h"
#include "core/events/Messenger.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/hud/HUDPage.h"
#include "ui/pages/PageMgr.h"

static constexpr const char* kPage = "HUDPage";

void BattleUIAgent::Construct() {}
void BattleUIAgent::Release() {}

// ---------------------------------------------------------------- the page

void BattleUIAgent::BringInHUD() { PageMgr::ShowBasePage(kPage); }
void BattleUIAgent::BringOutHUD() { PageMgr::Hide(kPage); }
void BattleUIAgent::HideHUDWithoutMovement() { PageMgr::Hide(kPage); }

Ref<TarnGUI::HUDPage> BattleUIAgent::Hud() { return PageMgr::GetPage(kPage, nullptr, false).As<TarnGUI::HUDPage>(); }
Ref<InGameTopData> BattleUIAgent::TopPanel() {
  const auto hud = Hud();
  return hud && hud->TopDataAdapter ? hud->TopDataAdapter->topData : nullptr;
}

void BattleUIAgent::GameOver() {
  if (const auto hud = Hud()) hud->GameOver();
  if (const auto marks = PageMgr::UIParent()->Find("BattleMarks")) marks->SetActive(false);
}
void BattleUIAgent::UpdateTime(float time) {
  if (const auto hud = Hud()) hud->DoUpdateTime(time);
  if (const auto panel = TopPanel<TimeInGameTopData>()) panel->UpdateTime(time);
}
void BattleUIAgent::UpdatePingColor(bool active) {
  if (const auto hud = Hud()) hud->IsOutOfRealtimeRoom = active;
}
void BattleUIAgent::EnableEnergyAnim(bool active) {
  if (const auto hud = Hud()) hud->EnableEnergyAnim(active);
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
