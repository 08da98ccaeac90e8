#include "ui/hud/HUDTutorialPage.h"

#include "core/Invoker.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "engine/tween/Animate.h"
#include "hangar/tutorials/TutorialController.h"
#include "platform/GameAnalysis.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/hud/KeyNames.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

using State = FightTutorialState;

static constexpr const char *kLeftTilt = "Top/LeftTilt", *kRightTilt = "Top/RightTilt", *kFinger = "Finger",
                            *kHandle = "Handle", *kTitle = "Top/Title", *kSkip = "TopLeft/PosAdapter",
                            *kSwipeLeft = "Top/SwipeLeft", *kSwipeRight = "Top/SwipeRight",
                            *kSwipeDown = "Top/SwipeDown";
static constexpr const char* kItems[] = {kLeftTilt, kRightTilt, kSwipeLeft, kSwipeRight, kSwipeDown,
                                         kFinger,   kHandle,    kTitle,     kSkip};

void HUDTutorialPage::OnCreate() {
  Messenger::AddListener("FTStateEnter", this, &HUDTutorialPage::OnFTStateEnter);
  Messenger::AddListener("FTStateComplete", this, &HUDTutorialPage::OnFTStateComplete);
  Init();
}
void HUDTutorialPage::OnBringIn() { OnFTStateEnter(TutorialController::CurFTState()); }
void HUDTutorialPage::OnDismiss() { StopAllTasks(); }

void HUDTutorialPage::Init() {
  for (const char* item : kItems) {
    if (const auto found = Owner().Find(item)) found->SetActive(false);
  }
  StopAllActiveTweener();
  if (const auto hud = HudPage()) {
    for (const auto& part : hud->Children()) part->SetActive(part->Name == "Center");
  }
  RollHint = "";
}

// ---------------------------------------------------------------- the battle's page

Ref<SceneObject> HUDTutorialPage::HudPage() const {
  const auto parent = PageMgr::UIParent();
  return parent ? parent->Find("HUDPage") : nullptr;
}

void HUDTutorialPage::SetHUD_UIVisible(const char* childPath, bool active) {
  const auto hud = HudPage();
  const auto part = hud ? hud->Find(childPath) : nullptr;
  if (!part) return;
  part->SetActive(active);
  // All objects above it have to be active as well.
  for (auto at = part; active && at && !part->Active(); at = at->Parent()) at->SetActive(true);
}

void HUDTutorialPage::DisplayHUDMisc() {
  SetHUD_UIVisible("TopLeft", true);
  if (ProfileMgr::LocalUserProfile()->IsControlPad) SetHUD_UIVisible("TopLeft/PosAdapter/Settings", false);
  SetHUD_UIVisible("TopRight/PosAdapter/Map", true);
  for (const char* part : {"Rec", "Cam", "SubMenus", "Commands"}) {
    SetHUD_UIVisible((std::string("TopRight/PosAdapter/") + part).c_str(), false);
  }
  Display(kTitle, true);
  Display(kSkip, true);
}

// ---------------------------------------------------------------- the steps

void HUDTutorialPage::OnFTStateEnter(State state) {
  const auto hint = [&](TutorialHint text, const std::string& key = "", const std::string& other = "") {
    UpdateTitleMsg(Format(LocalizeUtils::GetTutorialHint(text), key, other));
  };
  const auto roll = [&](TutorialHint text, const std::string& key) {
    hint(TutorialHint::rollIntro);
    RollHint = Format(LocalizeUtils::GetTutorialHint(text), key);
  };
  switch (state) {
    case State::c04_LeftTilt:
      DisplayHUDMisc();
      WarnTilt(kLeftTilt, 20);
      return hint(TutorialHint::leftTilt, KeyNames::Of("←", "LS ←"));
    case State::c05_RightTilt:
      WarnTilt(kRightTilt, -20);
      return hint(TutorialHint::rightTilt, KeyNames::Of("→", "LS →"));
    case State::d01_SelectControlPadMode:
      SetHUD_UIVisible("JoystickBtns", true);
      SetHUD_UIVisible("JoystickBtns/Right", false);
      SetHUD_UIVisible("JoystickBtns/Left", true);
      return UpdateTitleMsg("");
    case State::d02_FlyToLeft:
      DisplayHUDMisc();
      WarnHandleJoystick(-130);
      return UpdateTitleMsg(LanguageManager::GetValue("tHint_controlPadLeft"));
    case State::d03_FlyToRight:
      WarnHandleJoystick(130);
      return UpdateTitleMsg(LanguageManager::GetValue("tHint_controlPadRight"));
    case State::e07_FireMissile:
      SetHUD_UIVisible("Right/PosAdapter/Missile", true);
      for (const char* other : {"Right/PosAdapter/DFM", "Right/PosAdapter/Cannon", "Right/PosAdapter/Bomb"}) {
        SetHUD_UIVisible(other, false);
      }
      WarnPress("Right/PosAdapter/Missile");
      return hint(TutorialHint::fireMissile, KeyNames::Of("F", "RB"));
    case State::e08_FireCannon:
      SetHUD_UIVisible("Right/PosAdapter/Cannon", true);
      WarnPress("Right/PosAdapter/Cannon");
      return hint(TutorialHint::fireCannon, KeyNames::Of("SpaceBar", "RT"));
    case State::e09_DialogRoll:
      return hint(TutorialHint::rollIntro);
    case State::e10_LeftRoll:
      WarnSwipe(kSwipeLeft, 200, -260);
      return roll(TutorialHint::leftRoll, KeyNames::Of("Q", "RS ←"));
    case State::e11_RightRoll:
      WarnSwipe(kSwipeRight, -100, 260);
      return roll(TutorialHint::rightRoll, KeyNames::Of("E", "RS →"));
    case State::e17_DownRoll:
      WarnSwipe(kSwipeDown, 100, -260);
      return roll(TutorialHint::downRoll, KeyNames::Of("V", "RS ↓"));
    case State::e12_DialogCompleteRoll:
      return hint(TutorialHint::rollCompleted);
    case State::e13_DialogFindEnemy:
      SetHUD_UIVisible(ProfileMgr::LocalUserProfile()->IsControlPad ? "JoystickBtns/Right" : "AccBtns", true);
      return hint(TutorialHint::findEnemy, KeyNames::Of("Shift", "LT"), KeyNames::Of("Ctrl", "LB"));
    case State::e14_DialogDestroyEnemy:
      return hint(TutorialHint::followRadar);
    case State::e15_DialogCompleteDestroyEnemy:
      return hint(TutorialHint::enemyKilled);
    default:
      return UpdateTitleMsg("");
  }
}

void HUDTutorialPage::OnFTStateComplete(State state) {
  static constexpr std::pair<State, const char*> kShown[] = {
      {State::c04_LeftTilt, kLeftTilt},  {State::c05_RightTilt, kRightTilt},  {State::d02_FlyToLeft, kHandle},
      {State::d03_FlyToRight, kHandle},  {State::e07_FireMissile, kFinger},   {State::e08_FireCannon, kFinger},
      {State::e10_LeftRoll, kSwipeLeft}, {State::e11_RightRoll, kSwipeRight}, {State::e17_DownRoll, kSwipeDown},
  };
  for (const auto& [step, item] : kShown) {
    if (step != state) continue;
    Display(item, false);
    StopAllActiveTweener();
  }
  if (state == State::e17_DownRoll) RollHint = "";
}

// ---------------------------------------------------------------- the message

void HUDTutorialPage::UpdateTitleMsg(const std::string& msg) {
  if (Message == msg || !Owner().Active()) return;
  StopAllTasks();
  Run(UpdateMessage(msg));
}

Routine HUDTutorialPage::UpdateMessage(std::string txt) {
  const float from = glm::clamp(TxtAlpha.GetValue(), 0.f, 1.f), time = std::max(from * 0.2f, 0.01f);
  for (const double start = Clock::Real(); Clock::Real() - start < time;) {
    TxtAlpha = from * (1 - static_cast<float>(Clock::Real() - start) / time);
    co_await NextFrame;
  }
  TxtAlpha = 0;
  Message = txt;
  co_await Seconds(0.5f);
  constexpr float kFadeIn = 0.05f;
  for (const double start = Clock::Real(); Clock::Real() - start < kFadeIn;) {
    TxtAlpha = static_cast<float>(Clock::Real() - start) / kFadeIn;
    co_await NextFrame;
  }
  TxtAlpha = 1;
}

// ---------------------------------------------------------------- pictures that move

void HUDTutorialPage::StopAllActiveTweener() {
  for (const Tween& tween : std::exchange(activeTweener, {})) tween.Kill();
  Tarn::Invoker::Inst()->CancelInvokeEventByGroupId(TutorialController::DelayInvokerGroup);
}

Ref<SceneObject> HUDTutorialPage::Display(const char* item, bool display) {
  const auto found = Owner().Find(item);
  if (found) found->SetActive(display);
  return found;
}

void HUDTutorialPage::WarnTilt(const char* item, float angle) {
  const auto phone = Display(item, true);
  if (!phone) return;
  phone->SetLocalEuler({0, 0, 0});
  activeTweener.push_back(LocalRotateTo(phone, {0, 0, angle}, 1.5f).Loops(-1).RealTime());
}

void HUDTutorialPage::WarnPress(const char* button) {
  const auto finger = Display(kFinger, true), hud = HudPage();
  const auto target = hud ? hud->Find(button) : nullptr;
  if (!finger || !target) return;
  _pressed = target;
  activeTweener.push_back(ScaleTo(finger, finger->LocalScale() - 0.1f, 0.6f)
                              .Ease(Ease::InQuad)
                              .Loops(-1, LoopKind::BackAndForth)
                              .RealTime());
}

/// The finger follows its button in `LateUpdate`, after everything that moves the button, like a resized window.
void HUDTutorialPage::LateUpdate() {
  const auto finger = Owner().Find(kFinger), target = _pressed.Get();
  if (finger && target) finger->SetPosition(target->Position());
}

void HUDTutorialPage::Again(Action<> warn, float pause) {
  const auto unlessGone = [page = Weak(this), warn = std::move(warn)] {
    if (page) warn();
  };
  Tarn::Invoker::Inst()->InvokeDelay(unlessGone, pause, TutorialController::DelayInvokerGroup);
}

void HUDTutorialPage::WarnSwipe(const char* item, float from, float way) {
  const auto swipe = Display(item, true);
  const auto hand = swipe ? swipe->Find("Sprite_hand") : nullptr;
  if (!hand) return;
  const glm::vec3 start(from, hand->LocalPosition().y, 0);
  hand->SetLocalPosition(start);
  activeTweener.push_back(LocalMoveTo(hand, start + glm::vec3(way, 0, 0), 1).RealTime().OnComplete([=, this] {
    Again([=, this] { WarnSwipe(item, from, way); }, 0.5f);
  }));
}

void HUDTutorialPage::WarnHandleJoystick(float way) {
  const auto handle = Display(kHandle, true), hud = HudPage();
  const auto stick = hud ? hud->Find("JoystickBtns/Left/PosAdapter/Joystick") : nullptr;
  if (!handle || !stick) return;
  handle->SetPosition(stick->Position());
  const glm::vec3 end = handle->LocalPosition() + glm::vec3(way, 0, 0);
  activeTweener.push_back(LocalMoveTo(handle, end, 1).Ease(Ease::Linear).RealTime().OnComplete([=, this] {
    Again([=, this] { WarnHandleJoystick(way); }, 1);
  }));
}

// ---------------------------------------------------------------- the way out

void HUDTutorialPage::ClickSkipTutorial() {
  constexpr const char* kDialog = "Tutorial_ConfirmDialog";
  const auto stay = [] {
    Tarn::TimeEx::ResumeTime();
    PageMgr::Hide(kDialog);
  };
  const auto skip = [] {
    if (!TutorialController::Exist()) return;
    TutorialController::Inst()->ReturnToHangar();
    GA::GameAnalysis::GA_TutorialStep("14.点跳过教程", 1);
  };
  Tarn::TimeEx::PauseTime();
  ConfirmPage::Show("", "tHint_skipTutorial", "Cancel", stay, "Skip", skip, false, false,
                    PageParam::Hash("pageName", kDialog));
}

}  // namespace TarnGUI
