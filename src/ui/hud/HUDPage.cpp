#include "ui/hud/HUDPage.h"

#include "battle/flow/BattleContext.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/panels/HUDTopDataAdapter.h"
#include "battle/units/UnitProperty.h"
#include "battle/units/flight/controls/GestureEvents.h"
#include "battle/units/flight/controls/TouchJoyStick.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "engine/render/Screen.h"
#include "engine/tween/Animate.h"
#include "engine/ui/graphics/Graphic.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "net/realtime/GameRoomMgr.h"
#include "platform/sdk/Recorder.h"
#include "profiles/goods/PremiumProfile.h"
#include "profiles/goods/VipProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/hud/KeyPostionAdapter.h"

namespace TarnGUI {

void HUDPage::Validate() {
  keyButtons = Owner().GetAllInChildren<KeyPostionAdapter>(true);
  TouchJoyStick = Owner().GetInChildren<::TouchJoyStick>(true);
}

void HUDPage::OnCreate() {
  _mode = GameRoomMgr::Inst()->GameMode;
  EnableMissile = !GameModeHelper::CannonOnlyMode(_mode);
  EnableMissileGr = GameModeHelper::MissileGrEnableMode(_mode);
  ShowPing = GameModeHelper::IsOnlineMode(_mode);
  LifeVisible = GameModeHelper::IsMultiLife(_mode);
  CanShowData = _mode != GameMode::REALTIME_FREE_FLIGHT;
  CanRecord = Recorder::Inst()->IsSupported();
  DFMVisible = true;

  const PremiumSnapshot& boosts = ProfileMgr::Get<PremiumProfile>()->Snapshot();
  const bool isVip = ProfileMgr::Get<VipProfile>()->IsVip();
  ExpActive = isVip || boosts.exp;
  GoldActive = isVip || boosts.gold;
  AttackActive = boosts.attack;
  ArmorActive = boosts.armor;

  InitCommandList();
  if (TopDataAdapter) TopDataAdapter->Init(_mode);
  const auto& misc = CfgDataCollection::Get<MiscCfgData>();
  planeSpeedDisplayScale = misc->Get("PlaneSpeedDisplayScale", 0.f);
  colorSmokeSustain = misc->ColorSmokeSustain;
  ObeyHeld();
  OnNewLife();
  Messenger::AddListener("NewLife", this, &HUDPage::OnNewLife);  // not `WhileOpen`, since it also comes during a film
}

void HUDPage::OnBringIn() {
  GestureEvents::OnPresentSwipeEvt += WhileOpen(&HUDPage::OnFingerSwipe);
  IsControlPad.OnChange += WhileOpen(&HUDPage::IsControlPadPropertyChange);
  Messenger::AddListener("RefreshSetting", WhileOpen(&HUDPage::RefreshKeyPos));
  Screen::Resized += WhileOpen(&HUDPage::RefreshKeyPos);
  Messenger::AddListener("UpdateArmorIngame", WhileOpen(&HUDPage::EnableArmorAnim));
  RefreshKeyPos();
}
void HUDPage::OnDismiss() {
  StopCannonAudio();  // nothing updates it while the page is inactive
}

void HUDPage::RefreshKeyPos() {
  if (TutorialMgr::IsWork()) return;
  for (const auto& button : keyButtons) button->ApplySettings();
}

/// Speeding up or down ends when the way of steering changes, because the buttons for it do, too.
void HUDPage::IsControlPadPropertyChange(bool forceChange) {
  if (forceChange) return;
  if (InSpeedDown) ClickSpeedDown();
  if (InSpeedUp) ClickSpeedUp();
}

void HUDPage::OnNewLife() {
  if (armorTweenRect) {
    KillTweens(armorTweenRect);
    armorTweenRect->SetActive(false);
  }
  EnergyAnimEnable = false;
  _lastSpeed = -1;  // show the new plane's speed at once
  InitColorSmoke();
}

// ---------------------------------------------------------------- what the battle tells

void HUDPage::DoUpdateTime(float time) {
  const float last = std::exchange(_lastTime, time);
  if (BattleUIAgent::Exist() && BattleContext::IsTimeLimitMode()) BattleUIAgent::Inst()->WarnOfEnd(last, time);
}

void HUDPage::EnableEnergyAnim(bool active) { EnergyAnimEnable = active; }

void HUDPage::GameOver() {
  StopCannonAudio();
  CannonBtnRelease();
}

void HUDPage::ResetBtnClickMask() {
  for (const auto& mask : btnClickMask) mask->SetEnabled(false);
}

// ---------------------------------------------------------------- a hit

float HUDPage::GetHpProgress(float hp) const {
  constexpr float kLeast = 0.01f;  // a living plane always shows a little
  const auto property = _plane ? _plane->UnitProperty : nullptr;
  const float share = property ? glm::clamp(hp / property->HP, 0.f, 1.f) : 0;
  return share <= kLeast && hp > 0 ? kLeast : share;
}

/// Shows for a moment how much health the hit has taken.
void HUDPage::EnableArmorAnim(float hp, float damage) {
  constexpr float kDelay = 0.5f, kDuration = 0.25f;
  if (!armorTweenRect) return;
  KillTweens(armorTweenRect);
  armorTweenRect->SetActive(true);
  LastLifeProgress = GetHpProgress(hp);
  if (hp - damage <= 0) return;
  Animate(
      armorTweenRect, [this] { return LastLifeProgress.GetValue(); }, GetHpProgress(hp - damage), kDuration,
      [this](float share) { LastLifeProgress = share; })
      .Delay(kDelay)
      .RealTime()
      .OnComplete([bar = armorTweenRect] { bar->SetActive(false); });
}

}  // namespace TarnGUI
