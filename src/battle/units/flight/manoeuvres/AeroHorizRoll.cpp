#include "battle/units/flight/manoeuvres/AeroHorizRoll.h"

#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/manoeuvres/AeroController.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void AeroHorizRoll::Prepare() {
  const HorizRollArgs& args = controller->horizRollArgs;
  Begin(args.totalTime, HorizRollArgs().totalTime);
  _side = controller->aerobaticType == AerobaticType::RollLeft ? 1.f : -1.f;
  _leftSpeed = -_side * args.horizonFullSpeed * args.horizSpeed_Curve.At(0);
  _initBank = DeltaAngle(0, controller->modelAeroTrans->LocalEuler().z);
  _initYaw = DeltaAngle(0, controller->cameraAeroTrans->LocalEuler().y);
  _initPos = controller->cameraAeroTrans->LocalPosition();
  _velocity = {0, 0, 0};
  _yawVelocity = _settled = 0;
  _isFree = _isSendEndMsg = false;
  aeroController->OnResetCameraoffsetTFRot(controller->cameraParentTrans->LocalEuler(), 1.5f, true);
}

void AeroHorizRoll::Update() {
  SceneObject& plane = *controller->planeTrans;
  plane.SetPosition(plane.Position() + plane.Right() * (_leftSpeed * Clock::Frame()));
  IsMainPhase() ? Roll() : Settle();
}

void AeroHorizRoll::Roll() {
  constexpr float kTurns = 720, kFree = 0.6f, kEnds = 0.9f, kTrailEnds = 3;
  const HorizRollArgs& args = controller->horizRollArgs;
  const float p = Pass();

  SceneObject& model = *controller->modelAeroTrans;
  const glm::vec3 pose = model.LocalEuler();
  model.SetLocalEuler({pose.x, pose.y, _initBank * (1 - p) + kTurns * _side * args.planeAngleZ_Curve.At(p)});

  // The camera lags behind to the other side, and looks after the plane.
  SceneObject& camera = *controller->cameraAeroTrans;
  _initPos = SmoothDamp(_initPos, glm::vec3(0), _velocity, 1, Clock::Frame());
  const float lag = std::abs(args.aeroCameraOffsetX) * _side + controller->cameraTrans->LocalPosition().x;
  camera.SetLocalPosition({_initPos.x + lag * args.aeroCameraOffsetX_Curve.At(p), _initPos.y,
                           _initPos.z + args.aeroCameraOffsetZ * args.aeroCameraOffsetZ_Curve.At(p)});
  const glm::vec3 view = camera.LocalEuler();
  const float yaw = -_side * args.cameraAeroAngleY * args.cameraAeroAngleY_Curve.At(p);
  camera.SetLocalEuler({view.x, _initYaw * (1 - p) + yaw, view.z});
  _leftSpeed = -_side * args.horizonFullSpeed * args.horizSpeed_Curve.At(p);

  if (p > kFree && !std::exchange(_isFree, true)) controller->setSpecialReset();
  if (p > kEnds && !std::exchange(_isSendEndMsg, true)) {
    SendMsgEndingForTrail(controller->aerobaticType, kTrailEnds);
  }
  if (p == 1) _velocity = {0, 0, 0};
}

/// Whatever the curves have left: the camera glides home, and the plane slides no more.
void AeroHorizRoll::Settle() {
  constexpr float kLongest = 1, kTime = 0.2f, kThere = 0.001f;
  _settled += Clock::Frame();
  SceneObject& camera = *controller->cameraAeroTrans;
  const bool isOver = _settled >= kLongest;
  camera.SetLocalPosition(isOver ? glm::vec3(0)
                                 : SmoothDamp(camera.LocalPosition(), glm::vec3(0), _velocity, kTime, Clock::Frame()));
  const glm::vec3 view = camera.LocalEuler();
  camera.SetLocalEuler({view.x, isOver ? 0 : SmoothDampAngle(view.y, 0, _yawVelocity, kTime, Clock::Frame()), view.z});
  _leftSpeed *= 1 - std::min(1.f, Clock::Frame() / kTime);
  if (isOver || glm::length(camera.LocalPosition()) < kThere) ResetEnd(true);
}

void AeroHorizRoll::ResetEnd(bool normalEnd) {
  BaseAero::ResetEnd(normalEnd);
  _leftSpeed = 0;
}
