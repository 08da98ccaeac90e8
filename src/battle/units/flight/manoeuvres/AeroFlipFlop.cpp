/*
 * Flies the plane through half a loop and half a roll while the camera's rig, detached from it,
 * copies its path and swings round to the other side. Prepare detaches the rig and starts the
 * clock, and Loop sets the pose for the main phase. The frame after that, Settle calls HandBack
 * once, which attaches the rig and resets the flight systems. The manoeuvre lasts until the camera
 * has had its time to come home.
 */
#include "battle/units/flight/manoeuvres/AeroFlipFlop.h"

#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/controls/FightOperateController.h"
#include "battle/units/flight/manoeuvres/AeroController.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

static constexpr float kReturn = 3;  // seconds in which the camera comes home

static void Turn(SceneObject& object, glm::vec3 angles) {
  object.SetLocalRotation(glm::normalize(object.LocalRotation() * Euler(angles)));
}

void AeroFlipFlop::Prepare() {
  SceneObject& rig = *controller->cameraParentTrans;
  _rootLastPosition = controller->planeTrans->Position();
  // The rig's angles are read before it is detached, while they still count from its parent.
  aeroController->OnResetCameraoffsetTFRot(rig.LocalEuler(), 0.6f, true);
  _cameraDivorced = true;
  rig.SetParent(nullptr);
  _initRootRotation = controller->planeTrans->Rotation();
  _initCameraAeroLocalPos = controller->cameraAeroTrans->LocalPosition();
  _rigTurned = _cameraTilted = 0;
  _isBackingZ = false;
  aeroController->OnResetAeroRotate(0.4f);
  // Begin gives the time that really applies, so the tilt of the model is gone just when the main
  // phase ends.
  aeroController->OnResetFlyControl(Begin(controller->flipFlopArgs.totalTime, FlipFlopArgs().totalTime));
}

void AeroFlipFlop::Update() {
  if (_cameraDivorced) FollowPosition();
  if (_isBackingZ) {
    Settle();
  } else {
    Loop();
  }
}

void AeroFlipFlop::FollowPosition() {
  SceneObject& rig = *controller->cameraParentTrans;
  const glm::vec3 position = controller->planeTrans->Position();
  // Adds the plane's step since the last frame instead of setting a place, so the rig keeps its
  // distance.
  rig.SetPosition(rig.Position() + position - std::exchange(_rootLastPosition, position));
}

void AeroFlipFlop::Loop() {
  const FlipFlopArgs& args = controller->flipFlopArgs;
  const float p = Pass();
  const auto share = [&](const KeyCurve& curve) { return std::clamp(curve.At(p), 0.f, 1.f); };
  // Set from the rotation at the start, so other turns of the plane are overwritten during the
  // loop. Half a turn about x and half a turn about z together make half a turn about y: the plane
  // is upright and faces back.
  controller->planeTrans->SetRotation(
      _initRootRotation * Euler(-180 * share(args.rootAngleX_Curve), 0, 180 * share(args.rootAngleZ_Curve)));

  const float turned = -180 * share(args.cameraAngleY_Curve);
  // The rig makes the same half turn about y, by differences, so that the undoing of its x angle
  // can go on meanwhile. From a share of 0.5 to 0.6 it goes from -90 to -108 degrees, a turn of
  // -18.
  Turn(*controller->cameraParentTrans, {0, turned - std::exchange(_rigTurned, turned), 0});
  const float tilted = args.cameraAeroAngleX * share(args.cameraAeroAngleX_Curve);
  Turn(*controller->cameraAeroTrans, {tilted - std::exchange(_cameraTilted, tilted), 0, 0});
  controller->cameraAeroTrans->SetLocalPosition(_initCameraAeroLocalPos * (1 - p) +
                                                glm::vec3(args.aeroCameraOffsetX * args.aeroCameraOffsetX_Curve.At(p),
                                                          args.aeroCameraOffsetY * args.aeroCameraOffsetY_Curve.At(p),
                                                          args.aeroCameraOffsetZ * args.aeroCameraOffsetZ_Curve.At(p)));
  if (p < 1) return;
  _isBackingZ = true;
  _backingZStartTime = Clock::Game();
  if (const auto sounds = FightOperateController::Inst()) sounds->PlaySpecialMoveAudioClip("SpecialMove_BackRoll2");
}

/// The player steers again, from a plane that flies straight ahead.
void AeroFlipFlop::HandBack() {
  SceneObject& rig = *controller->cameraParentTrans;
  // Keeps Settle from handing back twice, and stops FollowPosition, which would move an attached
  // rig a second time.
  _cameraDivorced = false;
  rig.SetParent(controller->planeTrans);
  aeroController->OnResetAeroRotate(0.6f);
  // Read after the rig is attached, so these are its angles against the plane. This time y and z
  // are undone too.
  aeroController->OnResetCameraoffsetTFRot(rig.LocalEuler(), 0.6f, false);
  aeroController->OnResetCameraAero(kReturn, EasingUtils::EaseType::easeOutQuint);
  SendMsgEndingForTrail(AerobaticType::FlipFlop, 0);

  controller->flySystem.Reset();
  controller->followSystem.RestVelocity();
  controller->flySystem.RestVelocity();
  controller->followSystem.ResetToCurrent();
  controller->flySystem.ResetToCurrent();
  controller->ResetLimits();
  controller->directionSmoothTime = 0.2f;
  controller->inputSystem.Reset();
  controller->setSpecialReset();
}

void AeroFlipFlop::Settle() {
  if (_cameraDivorced) HandBack();
  // The same time as the camera's reset was given in HandBack.
  if (Clock::Game() - _backingZStartTime >= kReturn) ResetEnd(true);
}

void AeroFlipFlop::ResetEnd(bool normalEnd) {
  BaseAero::ResetEnd(normalEnd);
  _isBackingZ = false;
  // Without this, the reset would go on moving the camera into the next manoeuvre. When cut short,
  // the camera stays where it is, and the next one can start from there.
  aeroController->OnStopResetCameraAero();
  if (normalEnd) controller->cameraAeroTrans->SetLocalPosition({0, 0, 0});
}
