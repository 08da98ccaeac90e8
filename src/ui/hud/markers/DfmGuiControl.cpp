#include "ui/hud/markers/DfmGuiControl.h"

#include <algorithm>

#include "battle/flow/BattleContext.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/DFMStateMachine.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/tween/Animate.h"
#include "engine/ui/graphics/Image.h"
#include "ui/widgets/screen/ScreenHelper.h"

static constexpr Color kNormal{1, 1, 1, 1}, kRed{1, 40 / 255.f, 40 / 255.f, 1};

static Ref<PlayerPlaneAction> Plane() {
  const auto player = BattleContext::PlayerUnitManager;
  return player ? player->Action.As<PlayerPlaneAction>() : nullptr;
}
static Tween Blink(const Ref<Image>& image) {
  constexpr float kSeconds = 0.1f;
  return Animate(
             image, [i = &*image] { return i->Color->a; }, 0.f, kSeconds, [i = &*image](float a) { i->SetAlpha(a); })
      .Loops(-1, LoopKind::BackAndForth);
}

// ---------------------------------------------------------------- its life

void DfmGuiControl::Awake() {
  SetAlpha(0);
  ChangeStatus(DFMRingStatus::Idle);
}
void DfmGuiControl::Start() {
  Messenger::AddListener("ShowDfmRing", this, &DfmGuiControl::OnShowDfmRing);
  Messenger::AddListener("UnShowDfmRing", this, &DfmGuiControl::OnUnShowDfmRing);
}
void DfmGuiControl::OnShowDfmRing() { ChangeStatus(DFMRingStatus::Bringin); }
void DfmGuiControl::OnUnShowDfmRing() {
  if (ringStatus == DFMRingStatus::Idle || ringStatus == DFMRingStatus::Bringout) return;
  dfmFollowLeftTime = 0;
  ChangeStatus(DFMRingStatus::Bringout);
}

void DfmGuiControl::ChangeStatus(DFMRingStatus status) {
  // While time is left, the ring doesn't vanish, but waits for the target.
  if (status == DFMRingStatus::Bringout && dfmFollowLeftTime > 0) status = DFMRingStatus::MoveBack;
  if (status != DFMRingStatus::Trace && status != DFMRingStatus::MoveBack) _warning.Kill();
  ringStatus = status;
  enterStatusTime = Clock::Game();
  moveVelocity = glm::vec3(0);
  scaleVelocity = 0;
  if (status == DFMRingStatus::Bringin) BringIn();

  const bool shows = status != DFMRingStatus::Idle;
  if (!shows) dfmFollowLeftTime = 0;
  _spark.Kill();
  shinyAnchor->SetActive(shows);
  dfmInTexture->SetEnabled(shows);
  dfmOutTexture->SetEnabled(shows);
  if (shows) _spark = Blink(shinyImage);
}

void DfmGuiControl::BringIn() {
  if (const auto plane = Plane()) dfmFollowSustain = dfmFollowLeftTime = plane->PlaneProperty->DFMFollowTime;
  Owner().SetLocalPosition({0, 0, 0});
  SetScale(3);
  SetAlpha(0);
  UpdateDfmIn(1);
}

// ---------------------------------------------------------------- what it shows

void DfmGuiControl::SetAlpha(float alpha) {
  dfmInTexture->SetAlpha(alpha);
  dfmOutTexture->SetAlpha(alpha);
}
void DfmGuiControl::SetScale(float scale) { Owner().SetLocalScale(glm::vec3(scale)); }

void DfmGuiControl::UpdateDfmIn(float fill) {
  constexpr float kFew = 0.25f;
  dfmInTexture->FillAmount = fill;
  shinyAnchor->SetLocalEuler({0, 0, std::clamp(fill, 0.f, 1.f) * 360});
  const bool warns = fill < kFew;
  if (warns && !_warning) _warning = Blink(dfmInTexture);
  if (!warns && _warning) {
    _warning.Kill();
    dfmInTexture->SetAlpha(1);
  }
  Color color = warns ? kRed : kNormal;
  color.a = dfmInTexture->Color->a;
  dfmInTexture->Color = color;
}
void DfmGuiControl::ShowLeftTime() {
  UpdateDfmIn(dfmFollowSustain > 0 ? std::clamp(dfmFollowLeftTime / dfmFollowSustain, 0.f, 1.f) : 0);
}

void DfmGuiControl::GoTo(glm::vec2 place, float placeTime, float scale, float scaleTime) {
  const float time = Clock::Frame();
  Owner().SetLocalPosition(SmoothDamp(Owner().LocalPosition(), glm::vec3(place, 0), moveVelocity, placeTime, time));
  SetScale(SmoothDamp(Owner().LocalScale().x, scale, scaleVelocity, scaleTime, time));
}

// ---------------------------------------------------------------- each frame

bool DfmGuiControl::IsTargetInDfmRing(glm::vec3 place) {
  const glm::vec2 screen(CameraManager::Inst()->CurrentCamera()->WorldToScreen(place));
  return glm::length(ScreenHelper::Inst()->ScreenToUISpace(screen)) < dfmRingDis;
}

void DfmGuiControl::Trace() {
  const auto plane = Plane();
  const bool follows = DFMStateMachine::dfmStateEnum != DfmStateEnum::None;
  if (!plane || !follows || dfmFollowLeftTime <= 0) return ChangeStatus(DFMRingStatus::Bringout);
  ShowLeftTime();
  const auto target = plane->LockedTarget();
  if (!target || !IsTargetInDfmRing(target->Position())) {
    if (DfmContinuousMode == 1) return ChangeStatus(DFMRingStatus::MoveBack);
    return Messenger::Broadcast("DfmExit", MessengerMode::DontRequireListener);
  }
  const glm::vec3 screen = CameraManager::Inst()->CurrentCamera()->WorldToScreen(target->Position());
  const float distance = glm::distance(target->Position(), plane->Owner().Position());
  if (screen.z <= 0) return;
  GoTo(ScreenHelper::Inst()->ScreenToUISpace(screen), 0.8f, std::clamp(1.2f - (distance - 50) / 3000, 0.6f, 1.f), 1);
}

void DfmGuiControl::LateUpdate() {
  constexpr float kIn = 0.5f, kOut = 0.2f, kLarge = 3, kSmall = 0.9f;
  if (ringStatus == DFMRingStatus::Idle) return;
  const auto passed = static_cast<float>(Clock::Game() - enterStatusTime);
  if (ringStatus != DFMRingStatus::Bringout) dfmFollowLeftTime -= Clock::Frame();
  switch (ringStatus) {
    case DFMRingStatus::Bringin: {
      const float share = std::min(passed / kIn, 1.f);
      SetAlpha(share);
      SetScale(std::lerp(kLarge, kSmall, share));
      ShowLeftTime();
      if (share >= 1) ChangeStatus(DFMRingStatus::Trace);
      return;
    }
    case DFMRingStatus::Trace:
      return Trace();
    case DFMRingStatus::MoveBack: {
      GoTo({0, 0}, 0.2f, 1, 0.2f);
      if (dfmFollowLeftTime <= 0) return ChangeStatus(DFMRingStatus::Bringout);
      ShowLeftTime();
      const auto plane = Plane();
      if (plane && plane->CanDFM()) ChangeStatus(DFMRingStatus::Trace);
      return;
    }
    default:
      SetAlpha(std::max(1 - passed / kOut, 0.f));
      SetScale(SmoothDamp(Owner().LocalScale().x, 2, scaleVelocity, kOut, Clock::Frame()));
      if (passed >= kOut) ChangeStatus(DFMRingStatus::Idle);
  }
}
