/*
 * Rolls the model twice about its length while the plane slides aside and the camera lags behind.
 * Prepare notes the side and the starting pose. Each frame Update first slides the plane by the
 * speed that the frame before has set, then runs Roll for the main phase or Settle after it. Roll
 * follows the curves; Settle lets camera and slide die away and ends the manoeuvre. The plane's
 * own rotation isn't touched.
 */
#include "battle/units/flight/manoeuvres/AeroHorizRoll.h"

#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/manoeuvres/AeroController.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

/// Between -180 and 180.
static glm::vec3 AnglesOf(const SceneObject& object) {
  const glm::vec3 angles = object.LocalEuler();
  return {DeltaAngle(0, angles.x), DeltaAngle(0, angles.y), DeltaAngle(0, angles.z)};
}

void AeroHorizRoll::Prepare() {
  const HorizRollArgs& args = controller->horizRollArgs;
  Begin(args.totalTime, HorizRollArgs().totalTime);
  _side = controller->aerobaticType == AerobaticType::RollLeft ? 1.f : -1.f;
  // Needed for the first frame, which slides before Roll has run. To the left is against the
  // plane's x axis, hence the minus.
  _leftSpeed = -_side * args.horizonFullSpeed * args.horizSpeed_Curve.At(0);
  _initBank = AnglesOf(*controller->modelAeroTrans).z;
  _initAngles = AnglesOf(*controller->cameraAeroTrans);
  _initPos = controller->cameraAeroTrans->LocalPosition();
  _velocity = _turnVelocity = {0, 0, 0};
  _settled = 0;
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
  // The bank from the start fades out under the turns. As it is signed, 350 degrees count as -10
  // and add -5 at half the time. A full 720 looks like 0, so the model ends level where the curve
  // ends at 1.
  model.SetLocalEuler({pose.x, pose.y, _initBank * (1 - p) + kTurns * _side * args.planeAngleZ_Curve.At(p)});

  // The camera lags behind to the other side, and looks after the plane.
  SceneObject& camera = *controller->cameraAeroTrans;
  // _initPos is itself moved towards 0 each frame, so it is what remains of the starting place,
  // not the place itself.
  _initPos = SmoothDamp(_initPos, glm::vec3(0), _velocity, 1, Clock::Frame());
  const float lag = std::abs(args.aeroCameraOffsetX) * _side + controller->cameraTrans->LocalPosition().x;
  camera.SetLocalPosition({_initPos.x + lag * args.aeroCameraOffsetX_Curve.At(p), _initPos.y,
                           _initPos.z + args.aeroCameraOffsetZ * args.aeroCameraOffsetZ_Curve.At(p)});
  const float yaw = -_side * args.cameraAeroAngleY * args.cameraAeroAngleY_Curve.At(p);
  camera.SetLocalEuler(_initAngles * (1 - p) + glm::vec3(0, yaw, 0));
  _leftSpeed = -_side * args.horizonFullSpeed * args.horizSpeed_Curve.At(p);

  // The exchange is reached only past the share, so each of these two calls comes once in a roll:
  // of 2 s, the first after 1.2 s, the second after 1.8 s.
  if (p > kFree && !std::exchange(_isFree, true)) controller->setSpecialReset();
  if (p > kEnds && !std::exchange(_isSendEndMsg, true)) {
    SendMsgEndingForTrail(controller->aerobaticType, kTrailEnds);
  }
  // Pass gives exactly 1 at the end. The velocity so far belongs to _initPos; Settle uses it for
  // the camera's whole position and has to start from rest.
  if (p == 1) _velocity = {0, 0, 0};
}

/// Ends what the curves have left: the camera glides home, and the plane stops sliding.
void AeroHorizRoll::Settle() {
  constexpr float kLongest = 1, kTime = 0.2f, kThere = 0.001f;
  _settled += Clock::Frame();
  SceneObject& camera = *controller->cameraAeroTrans;
  const auto glide = [&](glm::vec3 from, glm::vec3& velocity) {
    return SmoothDamp(from, glm::vec3(0), velocity, kTime, Clock::Frame());
  };
  camera.SetLocalPosition(glide(camera.LocalPosition(), _velocity));
  // Signed angles again, or a camera at 350 degrees would glide the long way round to 0.
  camera.SetLocalEuler(glide(AnglesOf(camera), _turnVelocity));
  // Falls to 37 percent in each 0.2 s, at every frame rate.
  _leftSpeed *= std::exp(-Clock::Frame() / kTime);
  // Only the position is measured; what is left of the angles is cleared below. The time limit
  // ends a glide that takes too long.
  if (_settled < kLongest && glm::length(camera.LocalPosition()) >= kThere) return;
  camera.SetLocalPosition({0, 0, 0});
  camera.SetLocalRotation({1, 0, 0, 0});
  ResetEnd(true);
}

void AeroHorizRoll::ResetEnd(bool normalEnd) {
  BaseAero::ResetEnd(normalEnd);
  _leftSpeed = 0;
}
