#include "battle/presentation/camera/CamStateMachine.h"

#include <algorithm>
#include <cmath>

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/DFMStateMachine.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/controls/FlightAcceleration.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/tween/Animate.h"

static bool HasTarget() { return BattleContext::Player && BattleContext::GlobalTarget; }

// ---------------------------------------------------------------- changes

void CamStateMachine::ChangeCamState(CamState state) {
  Leave(std::exchange(currentState, state));
  Enter(state);
}
void CamStateMachine::ToNormalState() {
  currentState = CamState::None;
  const auto cameras = CameraManager::Inst();
  if (cameras->IsCurCam(CameraType::TempCam)) cameras->UnShowTempCamera();
}

void CamStateMachine::Leave(CamState state) {
  const auto camera = CameraManager::Inst()->tempCamera;
  if (camera && (state == CamState::DfmFollow || state == CamState::ToNormal)) {
    camera->Near = CameraManager::nearClipPlane;
  }
  fieldOfViewVelocity = offsetVelocity = 0;
}
void CamStateMachine::Enter(CamState state) {
  const auto camera = CameraManager::Inst()->tempCamera;
  beginTime = Clock::Game();
  if (!camera) return;
  if (state == CamState::DfmEnter && BattleContext::Player) Ride(*camera);
  if (state == CamState::DfmFollow && HasTarget()) Follow(*camera);
  if (state == CamState::ToNormal) GlideBack(*camera);
}

void CamStateMachine::Ride(Camera& camera) {
  const auto cameras = CameraManager::Inst();
  const auto last = cameras->CurrentCamera();
  camera.FieldOfView = last->FieldOfView;
  cameras->ShowTempCamera();
  camera.Owner().SetPosition(last->Owner().Position());
  camera.Owner().SetRotation(last->Owner().Rotation());
  camera.Owner().SetParent(BattleContext::Player);
}
void CamStateMachine::Follow(Camera& camera) {
  CameraManager::Inst()->ShowTempCamera();
  camera.Owner().SetParent(BattleContext::Player->Find("gunCameraPos"));
}
void CamStateMachine::GlideBack(Camera& camera) {
  constexpr float kSeconds = 0.8f;
  const auto cameras = CameraManager::Inst();
  const auto player = BattleContext::PlayerUnitManager;
  if (!player || !player->IsAlive() || !cameras->mainCamera) return ToNormalState();
  camera.FieldOfView = cameras->CurrentCamera()->FieldOfView;
  cameras->ShowTempCamera();
  camera.Near = CameraManager::nearClipPlaneForDfm();
  camera.Owner().SetParent(&cameras->mainCamera->Owner());
  KillTweens(&camera.Owner());
  LocalMoveTo(&camera.Owner(), {0, 0, 0}, kSeconds);
  LocalRotateTo(&camera.Owner(), {0, 0, 0}, kSeconds);
}

// ---------------------------------------------------------------- each frame

void CamStateMachine::LateUpdate() {
  if (BattleManager::IsMoviePlaying()) return;
  const auto cameras = CameraManager::Inst();
  const auto camera = cameras->tempCamera;
  if (currentState == CamState::ToNormal) {
    if (!camera || !cameras->mainCamera) return ToNormalState();
    return GoOnBack(*camera);
  }
  if (currentState != CamState::DfmFollow || !camera || !HasTarget()) return;
  const auto plane = BattleContext::Player->Get<PlayerPlaneAction>();
  const bool firing = plane && plane->IsCannonFiring();
  camera->FieldOfView =
      SmoothDamp(camera->FieldOfView, firing ? 20 : 40, fieldOfViewVelocity, firing ? 0.15f : 0.2f, Clock::Frame());
  Sway(*camera, firing);
}

/// Moves the camera into the turn, and farther to the side while the plane fires.
void CamStateMachine::Sway(Camera& camera, bool firing) {
  constexpr float kWait = 0.5f, kMost = 0.4f, kWidth = 10, kBeside = 1.5f, kSeconds = 0.5f;
  if (Clock::Game() - beginTime < kWait) return;
  const auto machine = BattleContext::Player->Get<DFMStateMachine>();
  const float turn = FlightAcceleration::currentAcceleration().y + (machine ? machine->followOffset : 0);
  float aside = std::clamp(turn, -kMost, kMost) * kWidth;
  if (firing) aside += aside < 0 ? -kBeside : kBeside;
  glm::vec3 place = camera.Owner().LocalPosition();
  place.x = SmoothDamp(place.x, aside, offsetVelocity, kSeconds, Clock::Frame());
  camera.Owner().SetLocalPosition(place);
}

void CamStateMachine::GoOnBack(Camera& camera) {
  constexpr float kSeconds = 2;
  const auto main = CameraManager::Inst()->mainCamera;
  camera.FieldOfView = SmoothDamp(camera.FieldOfView, main->FieldOfView, fieldOfViewVelocity, 0.5f, Clock::Frame());
  if (Clock::Game() - beginTime > kSeconds) ToNormalState();
}
