#include "battle/presentation/effects/plane/RotateWing.h"

#include "battle/flow/BattleManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void RotateWing::Start() {
  if (!BattleManager::Exist()) return;
  ListenToSpeed();
  if (!isLeft) {
    slowAngle = -slowAngle;
    normalAngle = -normalAngle;
  }
  _angle = normalAngle;
  Apply();
}

void RotateWing::OnSpeed(SpeedStatus status) {
  if (status == SpeedStatus::SpeedUp) return RotateTo(speedAngle, 1);
  if (status == SpeedStatus::SpeedDown) return RotateTo(slowAngle, 0.17f);
  RotateTo(normalAngle, 0.2f);
}
void RotateWing::RotateTo(float targetAngle, float smoothTime) {
  _angle = SmoothDampAngle(_angle, targetAngle, _velocity, smoothTime, Clock::Frame());
  Apply();
}
void RotateWing::Apply() {
  const glm::vec3 euler = Owner().LocalEuler();
  Owner().SetLocalEuler({euler.x, _angle, euler.z});
}
