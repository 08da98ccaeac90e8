#pragma once
#include "battle/units/MissileProperty.h"
#include "engine/object/SceneObject.h"

class TargetRect;
class UnitManager;

enum class LockState { Unlocked = 0, Locking = 1, Locked = 2 };

/// Makes a unit a target for the player's missiles, and tells its mark on the screen how far the lock is.
class MissileTarget : public Component {
 public:
  Ref<::UnitManager> UnitManager;
  Tarn::TargetType targetType = Tarn::TargetType::Both;

  bool CanBeLockedBy(Tarn::TargetType attackerCareType) const;
  LockState GetLockState() const;
  /// How much longer the lock takes.
  float InterferLockSpeed() const;

  /// The lock is complete after so many seconds.
  void BeLocking(float distance, float time);
  void BeLockedByMis();
  void UnLocked();

  static Ref<TargetRect> GetTargetRect(int hashCode);

  void Validate() override;
  void Awake() override;
  void OnDisable() override;

 private:
  void OnUnitDestroy(const Ref<::UnitManager>& unit);
  Ref<TargetRect> OwnRect() const;

  LockState lockState = LockState::Unlocked;
};
