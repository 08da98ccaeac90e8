#pragma once
#include "battle/units/batteries/BatteryActionBase.h"

/// Launches one missile after the other. They start aslant, so that a quick pilot can get away.
class MissileBatteryAction : public BatteryActionBase {
 public:
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void Update() override;

  glm::vec3 GetMissileFirePosition(int weaponId, bool isLeft) override;
  glm::quat GetMissileFireRotation(int weaponId, bool isLeft) override;

 protected:
  float Range() const override;

 private:
  void SearchTarget();
  void AimTarget();
  void FireToTarget();
  void MissileFire();
  glm::quat LaunchRotation() const;

  double _lastFireTime = 0;
  float _reloadTime = 0;
};
