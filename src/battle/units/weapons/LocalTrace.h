#pragma once
#include <glm/vec3.hpp>

#include "battle/units/weapons/TargetSpeed.h"
#include "engine/object/SceneObject.h"

class MissileTrace;
class UnitManager;
namespace Tarn {
class MissileProperty;
}

/// Steers a missile: it drops from the wing, gains speed, and then turns after its target until that gets away.
class LocalTrace : public Object {
 public:
  /// How a flight begins.
  struct Launch {
    Ref<SceneObject> Target;  // none: it flies straight
    float BeginRotateTime = 0;
    float DownTime = 0;
    float StartSpeed = 0;
    glm::vec3 RotateSpeed{0};  // it still turns with its plane, in degrees a second
    float TraceAbility = 0;    // how fast it turns after the target
  };
  void SetUp(const Ref<MissileTrace>& missileTrace, const Launch& launch);
  void Trace(float flyTime, float deltaTime);
  /// Notes where the target is. Call it when all units have moved.
  void FollowTarget();
  /// `needSendMsg`: the other clients don't know it yet.
  void SetTargetNull(bool needSendMsg);

  static float EaseOutCubic(float start, float end, float value);

 private:
  /// Whether the missile still drops.
  bool LeavePlane(float flyTime, float deltaTime);
  void GainSpeed(float flyTime);
  bool HasTarget() const;
  void Home(float deltaTime);
  bool HasLostTarget(float offNose) const;

  Weak<MissileTrace> _missileTrace;  // holds this
  Launch _launch;
  glm::vec3 _missileInitForward{0, 0, 1};
  TargetSpeed _targetSpeed;
  float _nowSpeed = 0;
};
