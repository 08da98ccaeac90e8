#pragma once
#include "battle/units/bridges/OffensiveUnitBridge.h"

class VirtualBarrel;

/// A battery, whose aim another client decides.
class BatteryBridge : public OffensiveUnitBridge {
 public:
  using OffensiveUnitBridge::OffensiveUnitBridge;
  using UnitBridge::SetRotation;

  // Local, in degrees.
  glm::vec3 BarrelAngle() const;
  glm::vec3 MuzzleAngle() const;
  void SetRotation(const glm::quat& barrelRotation, const glm::quat& muzzleRotation);

 private:
  Ref<VirtualBarrel> Barrel() const;
};
