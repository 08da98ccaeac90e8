/*
 * Raises the plane's nose along a curve while the camera's rig, cut loose from the plane, keeps
 * its distance and turns by a curve of its own. Prepare detaches the rig and notes the offsets.
 * Update runs PullUp for the main phase, whose last step attaches the rig again, and from then on
 * Follow, which eases rig and camera to rest and ends the manoeuvre.
 */
#include "battle/units/flight/manoeuvres/AeroClimbout.h"

#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/FrameShare.h"
#include "battle/units/flight/manoeuvres/AeroController.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void AeroClimbout::Prepare() {
  SendMsgEndingForTrail(AerobaticType::Climbout, 0);
  controller->cameraParentTrans->SetParent(nullptr);
  aeroController->OnResetAeroRotate(0.6f);

  Begin(controller->climboutArgs.totalTime, ClimboutArgs().totalTime);
  _isMasterRotateFinished = _ending = false;
  _rootRotatedX = _cameraRotatedX = 0;
  _camOffsetDelta = controller->planeTrans->Position() - controller->cameraParentTrans->Position();
  _cameraAeroInitPos = controller->cameraAeroTrans->LocalPosition();
}

void AeroClimbout::Update() {
  if (!IsMainPhase()) {
    Follow(Clock::Frame());
  } else if (PullUp(); !IsMainPhase()) {
    // If 0.02 s of a 0.04 s frame lie past the end of the main phase, Follow gets those 0.02 s in
    // the same frame.
    Follow(Rest());  // without a pause between both
  }
  if (!_isMasterRotateFinished) CameraFollowPosition();
}

void AeroClimbout::CameraFollowPosition() {
  controller->cameraParentTrans->SetPosition(controller->planeTrans->Position() - _camOffsetDelta);
}

void AeroClimbout::PullUp() {
  const ClimboutArgs& args = controller->climboutArgs;
  const float p = Pass();
  const auto raise = [](SceneObject& object, float& raised, float angle) {
    // Only the step since the last frame is turned, so turns from elsewhere stay: from 30 to 35
    // degrees it is -5 about x.
    object.SetLocalRotation(glm::normalize(object.LocalRotation() * Euler(raised - angle, 0, 0)));
    raised = angle;
  };
  raise(*controller->planeTrans, _rootRotatedX, args.rootAngleX * args.rootAngleX_Curve.At(p));
  raise(*controller->cameraParentTrans, _cameraRotatedX, args.cameraAngleX * args.cameraAngleX_Curve.At(p));

  SceneObject& camera = *controller->cameraAeroTrans;
  const glm::vec3 start = _cameraAeroInitPos * (1 - p);
  camera.SetLocalPosition({camera.LocalPosition().x,
                           start.y + args.aeroCameraOffsetY * args.aeroCameraOffsetY_Curve.At(p),
                           start.z + args.aeroCameraOffsetZ * args.aeroCameraOffsetZ_Curve.At(p)});
  camera.SetLocalRotation(Slerp(camera.LocalRotation(), {1, 0, 0, 0}, p < 1 ? FrameShare(p) : 1));
  if (p < 1) return;
  // The rig catches up once more before it is attached, because Update stops moving it from here
  // on.
  CameraFollowPosition();
  _isMasterRotateFinished = true;
  controller->cameraParentTrans->SetParent(controller->planeTrans);
}

void AeroClimbout::Follow(float seconds) {
  constexpr float kSteers = 18, kOver = 0.01f;  // degrees that the camera is still behind
  const ClimboutArgs& args = controller->climboutArgs;
  SceneObject& camera = *controller->cameraAeroTrans;
  SceneObject& rig = *controller->cameraParentTrans;
  // Depends on the time alone, not on the number of frames: at speed 5, one step of 0.1 s or two
  // of 0.05 s both cover 39 percent.
  const auto share = [&](float speed) { return 1 - std::exp(-speed * seconds); };
  camera.SetLocalPosition(Lerp(camera.LocalPosition(), glm::vec3(0), share(args.aeroCameraPosFollowSpeed)));
  rig.SetLocalRotation(Lerp(rig.LocalRotation(), {1, 0, 0, 0}, share(args.aeroCameraRotFollowSpeed)));
  const float behind = std::abs(DeltaAngle(rig.LocalEuler().x, 0));
  // The exchange is reached only below kSteers, so setSpecialReset is called once in a climbout,
  // before ResetEnd.
  if (behind < kSteers && !std::exchange(_ending, true)) controller->setSpecialReset();
  if (behind < kOver) ResetEnd(true);
}
