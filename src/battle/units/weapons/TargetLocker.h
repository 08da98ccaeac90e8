#pragma once
#include <vector>

#include "config/weapons/WeaponType.h"
#include "engine/object/SceneObject.h"

class MissileTarget;
class TargetLockerManager;
namespace Tarn {
class MissileProperty;
}

/// Locks one kind of the player's missiles on to the target that his plane has chosen, and lets go as soon as he can't
/// reach it any more.
class TargetLocker {
 public:
  TargetLocker(TargetLockerManager& lockerManager, WeaponType weaponType)
      : _manager(lockerManager), _weaponType(weaponType) {}

  /// Lets go of the present target.
  void SetPara(const Ref<Tarn::MissileProperty>& missileProperty);
  /// One frame.
  void SearchTargets();
  void AllUnlock();
  void NotifyDestroy(const Ref<MissileTarget>& target);

  /// The targets that are locked: one at most.
  const std::vector<Ref<MissileTarget>>& GetTargets() const { return _locked; }
  Ref<SceneObject> GetFirstLockedTargetTrans() const;
  /// None when the plane has no such missile.
  const Ref<Tarn::MissileProperty>& Missile() const { return _missile; }

 private:
  void SetLocking(const Ref<MissileTarget>& target, float distance);

  TargetLockerManager& _manager;
  WeaponType _weaponType;
  Ref<Tarn::MissileProperty> _missile;
  Ref<SceneObject> _lastGlobalTarget;
  Ref<MissileTarget> _locking;
  std::vector<Ref<MissileTarget>> _locked;
};
