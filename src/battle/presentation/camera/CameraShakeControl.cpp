#include "battle/presentation/camera/CameraShakeControl.h"

#include "core/events/Messenger.h"
#include "engine/tween/Animate.h"

void CameraShakeControl::Awake() {
  orgPosition = Owner().LocalPosition();
  Messenger::AddListener("ShakeCameraBegin", this, &CameraShakeControl::OnShakeCameraBegin);
  // Only scripts of servers send this.
  Messenger::AddListener("ShakeCameraEnd", this, &CameraShakeControl::OnShakeCameraEnd);
  Messenger::AddListener("NewLife", this, &CameraShakeControl::EndShake);
}

void CameraShakeControl::OnShakeCameraBegin(::ShakeType type) {
  struct Strength {
    float Amplitude, Seconds;
  };
  static constexpr Strength kStrengths[] = {{2, 0.5f}, {0.5f, 0.2f}, {0.5f, 0.7f}};  // by type
  if (isShaking || type != ShakeType) return;
  isShaking = true;
  const auto [amplitude, seconds] = kStrengths[static_cast<int>(type)];
  Shake(&Owner(), glm::vec3(amplitude), seconds).RealTime().OnComplete({this, &CameraShakeControl::EndShake});
}
void CameraShakeControl::OnShakeCameraEnd(::ShakeType type) {
  if (type == ShakeType) EndShake();
}
void CameraShakeControl::EndShake() {
  if (!std::exchange(isShaking, false)) return;
  KillTweens(&Owner());
  Owner().SetLocalPosition(orgPosition);
}
