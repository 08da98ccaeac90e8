/*
 * Follows the plane's chosen target through a lock, one step a frame. The progress itself is kept
 * in `MissileTarget`: this code starts it with `BeLocking`, then asks `GetLockState` in later
 * frames and moves the target from `_locking` to `_locked` once it is done. A change of target, a
 * failed `Canlock`, a new missile or a destroyed target all end in `AllUnlock`.
 */
#include "battle/units/weapons/TargetLocker.h"

#include <algorithm>

#include "battle/units/MissileProperty.h"
#include "battle/units/MissileTarget.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "battle/units/weapons/TargetLockerManager.h"

void TargetLocker::SetPara(const Ref<Tarn::MissileProperty>& missileProperty) {
  _missile = missileProperty;
  // A lock under way was started with the lock time of the former missile, so it can't go on with
  // the new one.
  AllUnlock();
}

void TargetLocker::SearchTargets() {
  if (!_missile) return;
  const auto& plane = _manager.playerPlaneAction;
  const auto unit =
      _weaponType == WeaponType::MissileGr ? plane->GroundMissileGlobalTarget() : plane->AirMissileGlobalTarget();
  const auto global = unit && unit->Keeper ? unit->Keeper->Root : nullptr;
  // A new target only drops the old one in this frame; locking it begins in the next, when
  // `_lastGlobalTarget` matches. No target at all keeps ending here.
  if (!global || global != _lastGlobalTarget) {
    _lastGlobalTarget = global;
    return AllUnlock();
  }
  const auto target = global->Get<MissileTarget>();
  if (!target) return;
  if (!_manager.Canlock(global, target, _missile->TargetType)) return AllUnlock();
  if (std::ranges::find(_locked, target) != _locked.end()) return;
  // While the state is neither of these two, the lock is still under way and must not be started
  // again.
  if (target->GetLockState() == LockState::Unlocked) {
    SetLocking(target, _manager.GetDistance(global));
  } else if (target->GetLockState() == LockState::Locked) {
    _locking = nullptr;
    _locked = {target};
  }
}

void TargetLocker::SetLocking(const Ref<MissileTarget>& target, float distance) {
  // Interference can lengthen the lock time, but resistance never makes it shorter than normal.
  // With `AntiInterference` 0.2 and `InterferLockSpeed` 0.5 the factor is 1.3, so 2 seconds become
  // 2.6; with the two swapped, 0.7 is raised to 1.
  const float longer = std::max(1 - _manager.AntiInterference() + target->InterferLockSpeed(), 1.f);
  _locking = target;
  target->BeLocking(distance, _missile->LockTime * longer);
}

void TargetLocker::AllUnlock() {
  // The members are emptied before `UnLocked` is called, so whatever that call sets off already
  // finds this locker without a target.
  for (const auto& target : std::exchange(_locked, {})) {
    if (target) target->UnLocked();
  }
  if (const auto target = std::exchange(_locking, nullptr)) target->UnLocked();
}
void TargetLocker::NotifyDestroy(const Ref<MissileTarget>& target) {
  if (_locking == target || std::ranges::find(_locked, target) != _locked.end()) AllUnlock();
}

Ref<SceneObject> TargetLocker::GetFirstLockedTargetTrans() const {
  return _locked.empty() || !_locked.front() ? nullptr : Ref<SceneObject>(&_locked.front()->Owner());
}
