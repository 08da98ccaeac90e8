#include "battle/presentation/camera/CameraFollowSystem.h"

#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/FrameShare.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void CameraFollowSystem::CameraFollow(glm::vec2 input, PowerState state) {
  const glm::vec3 angle = _controller->cameraTrans->LocalEuler();
  _cameraLocalAngle = {_cameraLocalAngle.x, angle.y, angle.z};
  SetCameraPositionX(input.y);
  SetCameraPositionZ(state);
  ApplyCameraData();
}

void CameraFollowSystem::SetCameraRotationX(glm::vec2 input) {
  const float angle = input.x * (input.x < 0 ? _controller->cameraUpAngleX : _controller->cameraDownAngleX);
  _cameraLocalAngle.x = SmoothDampAngle(_cameraLocalAngle.x, angle, _cameraRotateXVelocity,
                                        _controller->flyParams.cameraAngleXTime, Clock::Frame());
}

void CameraFollowSystem::SetCameraPositionX(float input) {
  const FlyParams& params = _controller->flyParams;
  const float sway = params.cameraPositionValueCurveX.At(std::abs(input)) * _controller->cameraMaxPositionX;
  _cameraLocalPosition.x = SmoothDamp(_cameraLocalPosition.x, std::copysign(sway, input), _cameraZoomVelocity.x,
                                      params.cameraPositionTime.x, Clock::Frame());
}

void CameraFollowSystem::SetCameraPositionZ(PowerState state) {
  const FlyParams& params = _controller->flyParams;
  float& depth = _cameraLocalPosition.z;
  const auto approach = [&](float target, float time) {
    depth = SmoothDamp(depth, target, _cameraZoomVelocity.y, time, Clock::Frame());
  };
  switch (state) {
    case PowerState::SpeedUp: {
      const auto passed = static_cast<float>(Clock::Game() - speedUpStartTime);
      const float share = params.CameraSpeedUpCurve.At(passed / std::max(params.cameraSpeedUpTime, 1e-3f));
      const float target = std::max(share * params.cameraSpeedUpPositionZ, params.cameraSpeedUpPositionZ);
      depth = std::lerp(depth, target, FrameShare(0.5f));
      _cameraZoomVelocity.y = 0;
      return;
    }
    case PowerState::SpeedDown:
      return approach(params.cameraSpeedDownPositionZ, params.cameraSpeedDownTime);
    case PowerState::AdjustFromSpeedDown:
      return approach(0, params.cameraAdjustSpeedDownTime);
    default:
      return approach(0, params.cameraAdjustSpeedUpTime);
  }
}

void CameraFollowSystem::ApplyCameraData() {
  _controller->cameraTrans->SetLocalPosition(_cameraLocalPosition);
  _controller->cameraTrans->SetLocalEuler(_cameraLocalAngle);
}

void CameraFollowSystem::ResetToCurrent() {
  _cameraLocalAngle = _controller->cameraTrans->LocalEuler();
  _cameraLocalPosition = _controller->cameraTrans->LocalPosition();
}

void CameraFollowSystem::Reset() {
  _cameraLocalPosition = _cameraLocalAngle = {0, 0, 0};
  RestVelocity();
  ApplyCameraData();
}
