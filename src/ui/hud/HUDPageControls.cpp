#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/flow/FightConsumeMgr.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/presentation/camera/WatchFightMgr.h"
#include "battle/presentation/effects/hits/ColorSmoke.h"
#include "battle/units/Game.h"
#include "battle/units/flight/controls/FightOperateController.h"
#include "battle/units/flight/controls/TouchJoyStick.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "core/HashCodeMgr.h"
#include "core/SGData.h"
#include "core/time/TimeEx.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "platform/sdk/Recorder.h"
#include "profiles/goods/RepositoryProfile.h"
#include "server/player/LocalSettings.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/UIDataUtils.h"
#include "ui/hud/HUDPage.h"
#include "ui/hud/PausingPage.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

static Ref<FightOperateController> Controls() { return FightOperateController::Inst(); }

/// Fires the weapon, or plays a sound if it isn't ready.
static void Fire(bool isReady, void (FightOperateController::*launch)()) {
  if (isReady) {
    (*Controls().*launch)();
  } else {
    UnitsAudioHelper::PlayeUIClip("Cannon_reload");
  }
}

void HUDPage::ObeyHeld() {
  const auto obey = [this](Property<bool>& isHeld, void (HUDPage::*press)(), void (HUDPage::*release)()) {
    isHeld.OnChange += [=, this, &isHeld](bool) { (this->*(isHeld ? press : release))(); };
  };
  obey(HoldsCannon, &HUDPage::CannonBtnPress, &HUDPage::CannonBtnRelease);
  obey(HoldsSpeedUp, &HUDPage::SpeedUpPress, &HUDPage::SpeedUpRelease);
  obey(HoldsSpeedDown, &HUDPage::SpeedDownPress, &HUDPage::SpeedDownRelease);
}

// ---------------------------------------------------------------- weapons

void HUDPage::ClickMissile() {
  const auto plane = LivePlane();
  if (!EnableMissile || !plane) return;
  const bool isReady = plane->IsMissileReady();
  Fire(isReady, &FightOperateController::LaunchMissile);
  if (isReady && MissileClickMask) MissileClickMask->SetEnabled(true);
}
void HUDPage::ReleasMissile() {
  if (MissileClickMask) MissileClickMask->SetEnabled(false);
}
void HUDPage::ClickMissileGr() {
  if (const auto plane = LivePlane()) Fire(plane->IsMissileGrReady(), &FightOperateController::LaunchMissileGr);
}
void HUDPage::ClickDecoy() {
  const auto plane = LivePlane();
  if (plane && DecoyReloaded) Fire(plane->IsDecoyReady(), &FightOperateController::LaunchDecoy);
}
void HUDPage::CannonBtnPress() {
  if (const auto plane = LivePlane()) Fire(plane->GetCannonProgress() < 1, &FightOperateController::ShootingCannon);
}
void HUDPage::CannonBtnRelease() {
  if (_plane && FightOperateController::Exist()) Controls()->CancelShootingCannon();
}

// ---------------------------------------------------------------- speed

void HUDPage::ClickSpeedUp() {
  constexpr float kLeast = 0.1f;
  const auto plane = LivePlane();
  if (!plane) return;
  Controls()->CancelSpeedingDown();
  if (InSpeedUp) {
    Controls()->CanncelSpeedingUp();
  } else if (plane->GetEnergyProgress() > kLeast) {
    Controls()->SpeedingUp();
  }
}
void HUDPage::ClickSpeedDown() {
  if (!LivePlane()) return;
  Controls()->CanncelSpeedingUp();
  InSpeedDown ? Controls()->CancelSpeedingDown() : Controls()->SpeedingDown();
}
void HUDPage::SpeedUpPress() {
  constexpr float kLeast = 0.01f;
  const auto plane = LivePlane();
  if (plane && plane->GetEnergyProgress() > kLeast) Controls()->SpeedingUp();
}
void HUDPage::SpeedUpRelease() {
  if (_plane) Controls()->CanncelSpeedingUp();
  KeepSpeed();
}
void HUDPage::SpeedDownPress() {
  if (LivePlane()) Controls()->SpeedingDown();
}
void HUDPage::SpeedDownRelease() {
  if (_plane) Controls()->CancelSpeedingDown();
  KeepSpeed();
}
void HUDPage::ResumeHeld(const Ref<PlayerPlaneAction>& plane) {
  if (std::exchange(_isFlownIn, EnterAnimMgr::IsAnimPlaying()) && !_isFlownIn) KeepSpeed();
  if (!plane || BattleManager::IsMoviePlaying() || BattleManager::IsGameOver()) return;
  if (HoldsCannon && !plane->IsCannonFiring() && plane->GetCannonProgress() < 1) CannonBtnPress();
}
void HUDPage::KeepSpeed() {
  if (HoldsSpeedUp) return SpeedUpPress();
  if (HoldsSpeedDown) SpeedDownPress();
}

/// The player draws manoeuvres on the free part of the screen.
void HUDPage::OnFingerSwipe(const Ref<PresentSwipeGesture>& gesture) {
  const auto plane = LivePlane();
  if (ForbiddenUse || !plane || Canvas::FirstHitAt(gesture->StartPosition).Graphic) return;
  if (IsControlPad && TouchJoyStick && TouchJoyStick->RestrictRect().Contains(gesture->StartPosition)) return;
  if (plane->HasEnegyToSpecialMove()) return Controls()->FingerSwipe(gesture);
  UnitsAudioHelper::PlayeUIClip("SpecialMoveBlock");
  Controls()->WarnEnergyNotEnough();
}

// ---------------------------------------------------------------- other buttons

void HUDPage::ClickDFM() {
  if (!ForbiddenUse) Controls()->Dfm();
}
void HUDPage::OnSwitchCamera() {
  if (LivePlane()) Controls()->SwitchCamera();
}
void HUDPage::ClickRecord() {
  Log::Info("ClickRecord");
  Recorder::Inst()->IsRecording() ? Recorder::Inst()->Stop() : Recorder::Inst()->Start();
}
void HUDPage::ClickSwitchPlayer() {
  if (WatchFightMgr::Exist()) WatchFightMgr::Inst()->OnSwitchWatchTarget();
}
void HUDPage::ShowData() { PageMgr::ShowPopPage("PopPage_GameData"); }

void HUDPage::ClickExit() {
  const bool isContest = _mode == GameMode::REALTIME_ACT_SC;
  ConfirmPage::Show("ExitWatchingMode", isContest ? "ExitWatchingModeMsg2" : "ExitWatchingModeMsg", "Cancel", nullptr,
                    "Ok", {this, &HUDPage::EarlyExit});
}
void HUDPage::EarlyExit() {
  Tarn::SGData::Put("@EarlyExit", true, Tarn::DataScope::Scene);
  const Dictionary player{{CloudMsgKey::HashCode, HashCodeMgr::PlayerHashCode}};
  Game::CloudContainer()->EarlyExit(std::make_shared<Dictionary>(player));
}

/// Does nothing below the loading page: nobody would see why the game has stopped.
void HUDPage::OnTapPause() {
  if (BattleManager::IsGameOver() || !GameRoomMgr::Inst()->FinishLoadBattlefield) return;
  if (!TutorialMgr::IsWork()) {
    PageMgr::ShowPopPage("PopPage_Pause");
  } else if (!ProfileMgr::LocalUserProfile()->IsControlPad) {
    PageMgr::ShowPopPage("PopPage_Calibrate");
  }
}

/// Like a phone, stops the game when the player turns to another program: he finds the battle as he has left it.
void HUDPage::OnPause(bool left) {
  // The dialogs of the first flight stop the time, but not the sounds. The page that calibrates the tilt does both.
  if (TutorialMgr::IsWork() && !PageMgr::IsPageActice("PopPage_Calibrate")) {
    left ? PausingPage::TurnOffInGameAudio() : PausingPage::TurnOnInGameAudio();
  }
  if (!left) {
    if (std::exchange(_waitsForPlayer, false)) Tarn::TimeEx::ResumeTime();
    return;
  }
  if (!IsOpen() || BattleContext::IgnorePauseMode() || Tarn::TimeEx::IsPaused()) return;
  if (TutorialMgr::IsWork()) {  // the tutorial has no page for pauses
    _waitsForPlayer = true;
    Tarn::TimeEx::PauseTime();
  } else {
    OnTapPause();
  }
}

void HUDPage::OnTapCommand() { CommandListVisible = !CommandListVisible; }
void HUDPage::InitCommandList() {
  int count = 0;
  for (const int id : ProfileMgr::LocalSettings()->GetInstructionList()) {
    UIBindingHelper::GetItem(count++, CommandList)->SetUp(id, this);
  }
  for (; count < CommandList.Count(); count++) CommandList.GetItem(count)->Visible = false;
}

// ---------------------------------------------------------------- coloured smoke

std::string HUDPage::GetColorSmokeResId(int id) { return "YG_" + std::to_string(id); }

void HUDPage::InitColorSmoke() {
  _watchedSmoke = nullptr;
  _watchesSmoke = false;
  currentYGId = 0;
  int colors = 0;
  for (int id = 1; id <= MaxColorSmokeId; id++) {
    _smokes[id] = ProfileMgr::Get<RepositoryProfile>()->GetAmount(GetColorSmokeResId(id));
    if (_smokes[id] <= 0) continue;
    colors++;
    if (!currentYGId) currentYGId = id;
  }
  const bool isShown = GameModeHelper::DisplayColorSmokeMode(_mode);
  YGVisible = isShown && currentYGId;
  CanChangeYG = isShown && colors > 1;
  if (!YGVisible) return;
  YGIcon = UIDataUtils::GetRespositoryResIcon(GetColorSmokeResId(currentYGId));
  YGAmt = _smokes[currentYGId];
  YGHeatVal = 0;
}

/// Counts the smoke that is burning, too.
int HUDPage::GetColorSmokeDisplayAmount(int id) const {
  const auto stock = _smokes.find(id);
  return (stock == _smokes.end() ? 0 : stock->second) + (_plane && _plane->GetActiveColorSmoke(id) ? 1 : 0);
}

void HUDPage::ChangYG() {
  int next = currentYGId, amount = 0;
  for (int i = 0; i < MaxColorSmokeId && amount < 1; i++) {
    next = next % MaxColorSmokeId + 1;
    amount = GetColorSmokeDisplayAmount(next);
  }
  if (amount < 1 && !currentYGId) return;
  currentYGId = next;
  YGIcon = UIDataUtils::GetRespositoryResIcon(GetColorSmokeResId(next));
  YGAmt = amount;
  StartCheckActiveColorSmoke();
}

void HUDPage::ClickYG() {
  const auto plane = LivePlane();
  if (!plane) return;
  const auto burning = plane->FindActiveColorSmoke();
  if (burning && burning->Id != currentYGId) plane->DoReleaseColorSmoke(burning->Id);  // pauses the other colour
  if (GetColorSmokeDisplayAmount(currentYGId) <= 0) return;

  constexpr int kStarted = 1;
  if (plane->DoReleaseColorSmoke(currentYGId) == kStarted) {
    _smokes[currentYGId]--;
    FightConsumeMgr::ConsumeColorSmoke(currentYGId, 1);
    YGAmt = GetColorSmokeDisplayAmount(currentYGId);
  }
  StartCheckActiveColorSmoke();
}

void HUDPage::StartCheckActiveColorSmoke() {
  _watchedSmoke = _plane ? _plane->GetActiveColorSmoke(currentYGId) : nullptr;
  _watchesSmoke = true;
}

void HUDPage::UpdateColorSmokeInfo() {
  if (!_watchesSmoke) return;
  if (_watchedSmoke) YGAmt = GetColorSmokeDisplayAmount(_watchedSmoke->Id);
  _watchesSmoke = _watchedSmoke && _watchedSmoke->IsActive();
  YGHeatVal = _watchesSmoke ? glm::clamp(_watchedSmoke->Remain() / colorSmokeSustain, 0.f, 1.f) : 0;
}

}  // namespace TarnGUI
