#include "battle/presentation/camera/DFMStateMachine.h"

#include <algorithm>

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/CamStateMachine.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/flight/FlyController.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void DFMStateMachine::Awake() {
  Messenger::AddListener("DfmBegin", this, &DFMStateMachine::BeginDfm);
  Messenger::AddListener("DfmExit", this, &DFMStateMachine::ChangeToExitState);
  dfmStateEnum = DfmStateEnum::None;
}
void DFMStateMachine::OnDestroy() { dfmStateEnum = DfmStateEnum::None; }

static void ChangeCamera(CamState state) {
  if (CamStateMachine::Exist()) CamStateMachine::Inst()->ChangeCamState(state);
}

void DFMStateMachine::BeginDfm() {
  if (!PlayerPlaneAction || Get<FlyController>()->isAerobatic) return;
  Messenger::Broadcast("ShowDfmRing", MessengerMode::DontRequireListener);
  dfmStateEnum = DfmStateEnum::Entering;
  beginTime = Clock::Game();
  _target = nullptr;
  if (!PlayerPlaneAction->LockedTarget()) return ChangeToExitState();
  ChangeCamera(CamState::DfmEnter);
  UnitsAudioHelper::PlayClip("EnterDfm", Ref<SceneObject>(&Owner()));
}
void DFMStateMachine::ChangeToExitState() {
  Messenger::Broadcast("UnShowDfmRing", MessengerMode::DontRequireListener);
  dfmStateEnum = DfmStateEnum::None;
  followOffset = 0;
  ChangeCamera(CamState::ToNormal);
}

void DFMStateMachine::UpdateOfDFMStateMachine() {
  if (dfmStateEnum == DfmStateEnum::Following) {
    Follow();
  } else if (Clock::Game() > beginTime) {
    BeginToFollow();
  }
}

void DFMStateMachine::BeginToFollow() {
  const auto target = PlayerPlaneAction->LockedTarget();
  if (!target) return ChangeToExitState();
  dfmStateEnum = DfmStateEnum::Following;
  dfmFollowLeftTime = PlayerPlaneAction->PlaneProperty->DFMFollowTime;
  ChangeCamera(CamState::DfmFollow);
}

void DFMStateMachine::LateUpdate() {
  if (dfmStateEnum == DfmStateEnum::None) return;
  if (const auto target = PlayerPlaneAction->LockedTarget()) Watch(target);
}
void DFMStateMachine::Watch(const Ref<SceneObject>& target) {
  // The target may aim ahead of this plane, too. Quick answers to each of its turns would let both swing to and fro.
  constexpr float kCalm = 0.1f;
  if (_target.Get() != target) {
    _place = {};
    _ahead = _up = {kCalm};
  }
  _target = target;
  _place.Follow(target->Position());
  _ahead.Follow(target->Forward());
  _up.Follow(target->Up());
}

/// Turns the plane towards a place ahead of the target: the farther away that is, the farther ahead.
void DFMStateMachine::Follow() {
  constexpr float kFar = 1500, kMostAhead = 0.5f;
  constexpr float kStill = 60;  // units a second
  dfmFollowLeftTime -= Clock::Frame();
  if (dfmFollowLeftTime < 0) return ChangeToExitState();
  const auto target = PlayerPlaneAction->LockedTarget();
  if (!target || Clock::Frame() <= 0) return;
  if (_target.Get() != target) Watch(target);
  // The target may fly and turn in this frame, too, but later. Or the picture would shake where frames differ in
  // length.
  const glm::vec3 place = _place.Next();
  const bool isStill = DynamicPredict && glm::length(_place.PerSecond()) < kStill;
  const float share = std::min(glm::distance(place, Owner().Position()) / kFar, kMostAhead);
  const glm::vec3 aim = place + _ahead.Next() * (isStill ? 0 : share * PredictTargetSpeed);

  const float before = Owner().Euler().y;
  const glm::quat wanted = LookRotation(aim - Owner().Position(), _up.Next());
  const float most = PlayerPlaneAction->PlaneProperty->DFMFollowAngle * Clock::Frame();
  Owner().SetRotation(RotateTowards(Owner().Rotation(), wanted, most));
  followOffset = DeltaAngle(before, Owner().Euler().y) / Clock::Frame() / 60;
}
