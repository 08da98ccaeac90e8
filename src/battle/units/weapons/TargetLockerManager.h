#pragma once
#include <vector>

#include "battle/units/MissileProperty.h"
#include "battle/units/weapons/TargetLocker.h"

class MissileTarget;
class PlayerPlaneAction;

/// Locks the player's missiles on to their targets. It stands on his plane.
class TargetLockerManager : public Component {
 public:
  Ref<PlayerPlaneAction> playerPlaneAction;

  /// Lets go of all targets.
  void SetPara(const Ref<PlayerPlaneAction>& playerPlaneAction, const Ref<Tarn::MissileProperty>& airMissileProperty,
               const Ref<Tarn::MissileProperty>& groundMissileProperty);
  /// Whether a missile that cares for one kind of target takes this one.
  static bool IsMatchTarget(Tarn::TargetType targetType, Tarn::TargetType attackerCareType);
  /// Whether the target is near enough, ahead, and nothing is in between.
  bool Canlock(const Ref<SceneObject>& trans, const Ref<MissileTarget>& tgt, Tarn::TargetType careTargetType) const;
  float GetDistance(const Ref<SceneObject>& targetTrans) const;
  float AntiInterference() const;

  // The targets that are locked.
  const std::vector<Ref<MissileTarget>>& GetAirTargets() const;
  const std::vector<Ref<MissileTarget>>& GetGroundTargets() const;

  void Awake() override;
  void Update() override;

 private:
  void OnMissileTargetManagerDestroy(const Ref<MissileTarget>& targetManager);
  float LockDistance(Tarn::TargetType targetType) const;

  TargetLocker airTargetLocker{*this, WeaponType::Missile};
  TargetLocker groundTargetLocker{*this, WeaponType::MissileGr};
};
