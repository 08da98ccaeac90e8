#pragma once
#include "battle/units/batteries/BatteryActionBase.h"
#include "battle/units/weapons/TargetSpeed.h"

/// Fires bursts, with pauses between them, and tracers that only look dangerous.
class CannonBatteryAction : public BatteryActionBase {
 public:
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;
  void Update() override;
  void LateUpdate() override;
  void CheckObstacleBetweenTarget() override;

  glm::vec3 GetCannonFirePosition() override;
  glm::quat GetCannonFireRotation() override;

 protected:
  float Range() const override;

 private:
  void AimTarget();
  void FireToTarget();
  void TrySpawnFakeBullet();
  void CannonFireStart();
  void CannonFireStop();
  void CannonFire();  // one bullet

  Ref<::UnitManager> _aimedAt;
  TargetSpeed _speed;
  double _lastFireTime = 0;
  bool _isCooling = false;
  float _phaseLeft = 0;  // of the burst, or of the pause
  bool _isFiring = false;

  Ref<::UnitManager> _fakeBulletTarget;
  double _nextFakeBulletTime = 0;
};
