/*
 * Runs four timed movements that bring camera and model back to rest. A request notes the pose it
 * starts from and restarts its timer; DoUpdate then advances the running timers and hands each
 * share to its own step. The rig and the model's aerobatic turn are undone by differences, so
 * turns that others add meanwhile survive. The camera's own place is set outright from the noted
 * pose, which overwrites what others do to it.
 */
#include "battle/units/flight/manoeuvres/AeroController.h"

#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/FrameShare.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

/// What is undone of an angle: small ones to the other side stay as they are.
static float Fold(float angle) {
  // Brings the angle into 0 to 360 first: -10 becomes 350 and gives 0, 200 gives 180, and 90 stays
  // 90.
  angle -= std::floor(angle / 360) * 360;
  return angle <= 180 ? angle : angle < 270 ? 180 : 0;
}
static glm::vec3 Fold(glm::vec3 angles) { return {Fold(angles.x), Fold(angles.y), Fold(angles.z)}; }

static float EaseOut(float start, float end, float p) {
  return EasingUtils::Easing(start, end, p, EasingUtils::EaseType::easeOutQuad);
}

/// Undoes more of the angles, about the object's own axes.
static void Undo(SceneObject& object, glm::vec3 angles, glm::vec3& undone, float p) {
  // `undone` remembers how far earlier frames got, and only the difference is turned. Of 40
  // degrees, 30 are undone at half the time, as the easing is fast at first; the rest of the way
  // turns by the last -10.
  const glm::vec3 now = angles * EaseOut(0, 1, p);
  object.SetLocalRotation(glm::normalize(object.LocalRotation() * Euler(std::exchange(undone, now) - now)));
}

void AeroController::Awake() { _fly = Get<FlyController>(); }

// ---------------------------------------------------------------- what manoeuvres ask for

void AeroController::OnResetCameraoffsetTFRot(glm::vec3 initAngle, float needtime, bool onlyRestX) {
  _cameraOffset.Begin(needtime);
  _cameraOffsetAngles = Fold(initAngle);
  if (onlyRestX) _cameraOffsetAngles = {_cameraOffsetAngles.x, 0, 0};
  _cameraOffsetUndone = {0, 0, 0};
}

void AeroController::OnResetCameraAero(float needtime, EasingUtils::EaseType easeType) {
  _cameraAero.Begin(needtime);
  _easeType = easeType;
  _cameraAeroPos = _fly->cameraAeroTrans->LocalPosition();
  const glm::vec3 angles = _fly->cameraAeroTrans->LocalEuler();
  // Signed angles make the camera go back the short way: 350 becomes -10 and shrinks to 0 instead
  // of running through 180.
  _cameraAeroAngles = {DeltaAngle(0, angles.x), DeltaAngle(0, angles.y), 0};
}
void AeroController::OnStopResetCameraAero() { _cameraAero.Runs = false; }

void AeroController::OnResetAeroRotate(float needtime) {
  _aeroRotate.Begin(needtime);
  _aeroAngles = Fold(_fly->modelAeroTrans->LocalEuler());
  _aeroUndone = {0, 0, 0};
}

void AeroController::OnResetFlyControl(float needtime) {
  _flyControl.Begin(needtime);
  // Only x is brought back; ResetFightRotate passes y and z through as it finds them.
  _cameraX = _fly->cameraTrans->LocalPosition().x;
}

// ---------------------------------------------------------------- one frame

float AeroController::Reset::Pass() {
  Used += Clock::Frame();
  // A time of 0 or less is over at once. The frame that reaches the end clears Runs but still
  // gives exactly 1, so the movement gets its final step: 0.59 s of 0.6 s plus a frame of 0.02 s
  // gives 1.
  const float p = Needed > 0 ? std::min(Used / Needed, 1.f) : 1;
  Runs = p < 1;
  return p;
}

void AeroController::DoUpdate() {
  if (_cameraOffset.Runs) ResetCameraoffsetTFRot(_cameraOffset.Pass());
  if (_cameraAero.Runs) ResetCameraAero(_cameraAero.Pass());
  if (_aeroRotate.Runs) ResetAeroRotate(_aeroRotate.Pass());
  if (_flyControl.Runs) ResetFightRotate(_flyControl.Pass());
}

void AeroController::ResetCameraoffsetTFRot(float p) {
  if (Approximately(_cameraOffsetAngles.x, 0)) return;
  Undo(*_fly->cameraParentTrans, _cameraOffsetAngles, _cameraOffsetUndone, p);
}

void AeroController::ResetCameraAero(float p) {
  SceneObject& camera = *_fly->cameraAeroTrans;
  const float left = EasingUtils::Easing(1, 0, p, _easeType);
  // The z angle is read anew each frame and kept, so a roll of the camera isn't touched here.
  camera.SetLocalEuler({_cameraAeroAngles.x * left, _cameraAeroAngles.y * left, camera.LocalEuler().z});
  camera.SetLocalPosition(_cameraAeroPos * left);
}

void AeroController::ResetAeroRotate(float p) { Undo(*_fly->modelAeroTrans, _aeroAngles, _aeroUndone, p); }

void AeroController::ResetFightRotate(float p) {
  SceneObject& camera = *_fly->cameraTrans;
  const glm::vec3 position = camera.LocalPosition();
  camera.SetLocalPosition({EaseOut(_cameraX, 0, p), position.y, position.z});
  for (SceneObject* object : {_fly->modelTrans.Get(), &camera}) {
    // The last step takes the whole way, so that both objects end exactly unturned.
    object->SetLocalRotation(Lerp(object->LocalRotation(), {1, 0, 0, 0}, p < 1 ? FrameShare(p) : 1));
  }
}

// ---------------------------------------------------------------- at rest

void AeroController::ResetAfterBuildUnit() {
  for (const auto& object : {_fly->modelTrans, _fly->cameraAeroTrans, _fly->modelAeroTrans, _fly->cameraParentTrans}) {
    object->SetLocalPosition({0, 0, 0});
    object->SetLocalRotation({1, 0, 0, 0});
  }
}
void AeroController::ResetAfterDestoryUnit() {
  // Stops the movements where they are; the objects keep their pose until something else sets it.
  _cameraOffset.Runs = _cameraAero.Runs = _aeroRotate.Runs = _flyControl.Runs = false;
}
