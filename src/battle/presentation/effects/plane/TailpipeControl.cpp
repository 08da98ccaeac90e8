#include "battle/presentation/effects/plane/TailpipeControl.h"

#include "battle/flow/BattleManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void TailpipeControl::Start() {
  if (BattleManager::Exist()) ListenToSpeed();
}

void TailpipeControl::OnSpeed(SpeedStatus status) {
  if (status == SpeedStatus::SpeedDown) return;
  constexpr float kTilt = 15;
  _tilt = SmoothDampAngle(_tilt, status == SpeedStatus::SpeedUp ? kTilt : 0, _velocity, 0.2f, Clock::Frame());
  const auto turn = [](const Ref<SceneObject>& part, glm::vec3 euler) {
    if (part) part->SetLocalEuler(euler);
  };
  for (const auto& upper : {l1, r1}) turn(upper, {-_tilt, 0, 0});
  for (const auto& left : {l2, r3}) turn(left, {0, -_tilt, 0});
  for (const auto& right : {r2, l3}) turn(right, {0, _tilt, 0});
}
