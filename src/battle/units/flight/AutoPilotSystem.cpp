/*
 * Takes over the player's plane once it is too far out or too high, and flies it towards the
 * centre point. AutoPilot runs at the end of each frame of FlyController, which leaves out its own
 * flying while isAutoPiloting is set. Position, heading, model and camera are eased separately,
 * each with a velocity kept between frames. Control goes back when the least time is over and the
 * plane is inside again.
 */
#include "battle/units/flight/AutoPilotSystem.h"

#include "battle/presentation/texts/TextManager.h"
#include "battle/units/flight/FlyController.h"
#include "config/CfgDataCollection.h"
#include "config/places/TerrainBoundaryCfgData.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "text/LanguageManager.h"

bool AutoPilotSystem::IsInAutoPolitingCondition() const {
  const glm::vec3 position = _controller->planeTrans->Position();
  const auto& boundary = CfgDataCollection::Get<TerrainBoundaryCfgData>();
  // Distance goes before height, so a plane beyond both limits shows only "Too Far".
  const char* const reason = boundary->IsOutHorizLimit(position)      ? "Too Far"
                             : position.y >= boundary->GetMaxHeight() ? "Too High"
                                                                      : nullptr;
  if (reason && TextManager::Exist()) TextManager::Inst()->ShowAutoPilotInfo(LanguageManager::GetValue(reason));
  return reason;
}

void AutoPilotSystem::AutoPilot() {
  // A manoeuvre is finished first, its last step included, even if the plane is outside. StartAero
  // in turn refuses to begin one during the autopilot.
  if (_controller->isAerobatic || _controller->aerobaticLastStep) return;
  if (!isAutoPiloting) {  // then the player has already flown the plane in this frame
    if (IsInAutoPolitingCondition()) StartAutoPiloting();
    return;
  }
  PilotPosition();
  PilotRotation();
  // The time is tested first, so the check, which also shows the text, doesn't run in the first
  // 2.5 seconds.
  if (Clock::Game() > _startTime + autoPilotingPersistTime && !IsInAutoPolitingCondition()) EndAutoPiloting();
}

void AutoPilotSystem::StartAutoPiloting() {
  isAutoPiloting = true;
  _startTime = Clock::Game();
  const glm::vec3 position = _controller->planeTrans->Position();
  // The height is left out to keep the heading level: from (3000, 2000, 0) to a centre at (0,
  // 1500, 0) it is (-3000, 0, 0). It stays fixed until the next start.
  _destQua = LookRotation({centerPoint.x - position.x, 0, centerPoint.z - position.z});
  const PowerSystem& power = _controller->powerSystem;  // so that the plane doesn't stop in the air
  _planePositionVelocity = _controller->modelTrans->Forward() * (power.currentSpeed + power.currentGravitySpeed);
  Messenger::Broadcast("ShowAutopilot", true, MessengerMode::DontRequireListener);
}

void AutoPilotSystem::Stop() {
  // Only the call that ends the autopilot goes further, so the message isn't sent twice.
  if (!std::exchange(isAutoPiloting, false)) return;
  _planePositionVelocity = _cameraPositionVelocity = _modelAngleVelocity = _cameraAngleVelocity = {0, 0, 0};
  Messenger::Broadcast("ShowAutopilot", false, MessengerMode::DontRequireListener);
  if (TextManager::Exist()) TextManager::Inst()->DismissAutoPilotInfo();
}

void AutoPilotSystem::EndAutoPiloting() {
  // Stop alone leaves these two systems as they are, so FlyController::ResetAfterDestoryUnit
  // resets them itself.
  _controller->followSystem.RestVelocity();
  _controller->flySystem.RestVelocity();
  _controller->followSystem.ResetToCurrent();
  _controller->flySystem.ResetToCurrent();
  Stop();
}

void AutoPilotSystem::PilotPosition() {
  const float dt = Clock::Frame();
  glm::vec3 position = _controller->planeTrans->Position();
  for (const int axis : {0, 1, 2}) {
    // With 10 seconds for the ground plane, the height gets 2.5.
    const float time = playerPilotPositionTime * (axis == 1 ? 0.25f : 1);
    position[axis] = SmoothDamp(position[axis], centerPoint[axis], _planePositionVelocity[axis], time, dt);
  }
  _controller->planeTrans->SetPosition(position);
  SceneObject& camera = *_controller->cameraTrans;
  camera.SetLocalPosition(SmoothDamp(camera.LocalPosition(), glm::vec3(0), _cameraPositionVelocity, 1, dt));
}

void AutoPilotSystem::Level(SceneObject& object, glm::vec3& velocity) {
  glm::vec3 angles = object.LocalEuler();
  for (const int axis : {0, 1, 2}) {
    // Angles take the short way round: 350 goes up to 360, not down through 180.
    angles[axis] = SmoothDampAngle(angles[axis], 0, velocity[axis], 1, Clock::Frame());
  }
  object.SetLocalEuler(angles);
}

void AutoPilotSystem::PilotRotation() {
  constexpr float kTurn = 50;  // degrees a second
  SceneObject& plane = *_controller->planeTrans;
  plane.SetRotation(RotateTowards(plane.Rotation(), _destQua, kTurn * Clock::Frame()));
  Level(*_controller->modelTrans, _modelAngleVelocity);
  Level(*_controller->cameraTrans, _cameraAngleVelocity);
}
