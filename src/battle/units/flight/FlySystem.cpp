/*
 * Turns the steering input into two rotations each frame: `PlaneRotate` turns the plane's node in
 * the world, and `ModelRotate` tilts the model's node in its local space. Both read their curves
 * and limits through `_controller`, so `Init` has to come before them. The smoothing velocities
 * live on from frame to frame, and the resets clear them.
 */
#include "battle/units/flight/FlySystem.h"

#include "battle/units/flight/FlyController.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void FlySystem::Reset() {
  RestVelocity();
  ResetToCurrent();
  currentRotateSpeed = {0, 0};
  _targetLocalZ = 0;
}
void FlySystem::RestVelocity() { _modelRotateVelocity = _directionVelocity = {0, 0, 0}; }
void FlySystem::ResetToCurrent() { _currentDirection = {0, 0, 0}; }

/// The curve's value, with the sign of the input.
static float Shape(const KeyCurve& curve, float input) { return std::copysign(curve.At(std::abs(input)), input); }

// ---------------------------------------------------------------- the plane

glm::vec3 FlySystem::TargetDirection() const {
  // Under 35 degrees of pitch and 5 of bank the plane turns about the world's up, which adds no
  // bank. At a bank of 20 it turns about its own up instead.
  constexpr float kLevelPitch = 35, kLevelBank = 5;
  const SceneObject& plane = *_controller->planeTrans;
  const glm::vec3 pose = plane.Euler();
  const bool isLevel = std::abs(DeltaAngle(pose.x, 0)) < kLevelPitch && std::abs(DeltaAngle(pose.z, 0)) < kLevelBank;
  const glm::vec3 up = isLevel ? glm::vec3(0, 1, 0) : plane.Up();
  return up * currentRotateSpeed.y + plane.Right() * currentRotateSpeed.x;
}

void FlySystem::PlaneRotate(glm::vec2 input) {
  const glm::vec2 fastest = _controller->powerSystem.planeRotateSpeed;
  // Squares the input but keeps its sign: -0.5 gives -0.25 of the fastest pitch rate, so small
  // movements steer finely.
  currentRotateSpeed = {fastest.x * input.x * std::abs(input.x),
                        fastest.y * Shape(_controller->flyParams.animationClip, input.y)};
  _currentDirection = SmoothDamp(_currentDirection, TargetDirection(), _directionVelocity,
                                 _controller->directionSmoothTime, Clock::Frame());

  SceneObject& plane = *_controller->planeTrans;
  // The step stands on the left because `_currentDirection` is about the world's axes. Normalizing
  // keeps rounding errors from piling up.
  plane.SetRotation(glm::normalize(Euler(_currentDirection * Clock::Frame()) * plane.Rotation()));
}

// ---------------------------------------------------------------- the model

/// The model's next bank. The more is missing, the faster it turns.
float FlySystem::ModelBank(float input, float bank) {
  const FlyParams& params = _controller->flyParams;
  const float wanted = -Shape(params.modelRotateValueCurveZ, input) * _controller->modelMaxAngleZ;
  _targetLocalZ = SmoothDamp(_targetLocalZ, wanted, _modelRotateVelocity.z, params.modelRotateZDelay, Clock::Frame());
  const float missing = DeltaAngle(bank, _targetLocalZ);
  // With a threshold of 20, 30 missing degrees give a share of 1.5: the curve is read at its end,
  // 1, and the result is multiplied by 1.5.
  const float share = std::abs(missing) / params.modelAngleDeltaThresholdZ;
  const float speed = params.modelRotateSpeedCurveZ.At(std::min(share, 1.f)) * std::max(share, 1.f);
  const float step = speed * params.modelRotateSpeedZ * Clock::Frame();
  // Limits the step to what is missing, so the bank doesn't swing past its target.
  return bank + std::clamp(missing, -step, step);
}

void FlySystem::ModelRotate(glm::vec2 input) {
  const FlyParams& params = _controller->flyParams;
  SceneObject& model = *_controller->modelTrans;
  const glm::vec3 pose = model.LocalEuler();
  const auto approach = [&](int axis, float target, float time) {
    return SmoothDampAngle(pose[axis], target, _modelRotateVelocity[axis], time, Clock::Frame());
  };
  // A negative x raises the nose, and up and down have limits of their own.
  const float mostPitch = input.x < 0 ? _controller->modelUpMaxAngleX : _controller->modelDownMaxAngleX;
  const float pitch =
      approach(0, Shape(params.modelRotateValueCurveX, input.x) * mostPitch, params.modelRotationTime.x);
  const float yaw =
      approach(1, Shape(params.modelRotateValueCurveY, input.y) * params.modelMaxAngleY, params.modelRotationTime.y);
  model.SetLocalEuler({pitch, yaw, ModelBank(input.y, pose.z)});
}
