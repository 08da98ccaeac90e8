#pragma once
#include "battle/units/planes/PlaneActionBase.h"
#include "config/weapons/WeaponType.h"

class DFMStateMachine;
class FlyController;
class TargetLockerManager;
namespace Tarn {
class ExecuteOrder;
class PlayerPlaneHierarchyKeeper;
}  // namespace Tarn

/// The plane that the player flies: it hears his buttons, and counts energy, heat and ammunition.
class PlayerPlaneAction : public PlaneActionBase {
 public:
  PlayerPlaneAction();

  // ---- its life
  void Awake() override;
  void OnDestroy() override;
  void InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) override;
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;
  void ApplyDamage(int attackerHashCode, float damage, DamageSource damageSource, float& damageReduce) override;
  void Update() override;

  // ---- flight
  /// Gives the flight the numbers of `PlaneProperty`, which may have changed.
  void SetUpFlyController();
  float GetSpeed() override;
  bool IsAerobatic() const;
  bool InSpeedUp() const;
  bool InSpeedDown() const;
  bool IsAutoPilot() const;

  // ---- energy
  float nowEnergy = 0;
  float GetEnergyProgress() const;
  bool HasEnergy() const;
  void ReduceEnergy(float deltaVal);
  bool HasEnegyToSpecialMove() const;
  bool EnoughEnergyToSpecialMove(float progress) const;
  // These take the energy when they say yes.
  bool EnoughEnergyAndNotInSpecialMove(float _needEnergy);
  bool EnoughEnergyToClimbout();
  bool EnoughEnergyToBackRoll();
  bool EnoughEnergyToHoriRoll();

  /// What is left of a damage; `damageReduce` becomes the rest.
  float ModifyDamage(float originDamage, DamageSource damageSource, float& damageReduce) const;

  // ---- cannon
  void CannonPress(bool isPressed);
  bool IsCannonFiring() const;
  /// 0: cold, 1: too hot.
  float GetCannonProgress() const;
  void CannonColingCompleted();

  // ---- missiles: one at each locked target, as far as they are loaded
  void MissileFire(WeaponType missileType);
  /// Fires one missile, at this target or at none.
  void InternalFireMissile(WeaponType missileType, const Ref<::UnitManager>& missileTarget);
  bool LeftMissileReloaded() const;
  bool RightMissileReloaded() const;
  bool LeftMissileGrReloaded() const;
  bool RightMissileGrReloaded() const;
  bool IsMissileReady() const;
  bool IsMissileGrReady() const;

  // ---- flares and smoke
  void OnDecoyFire();
  bool IsDecoyReady() const;
  /// 1: started, 2: paused, 3: resumed.
  int DoReleaseColorSmoke(int colorId);

  // ---- the free weapon comes when the bought one is used up
  void TrySwitchWeapon();
  void SwitchAirMissile();
  void SwitchGroundMissile();
  void SwitchCannon();
  void SwitchDecoy();

  // ---- targets
  Ref<SceneObject> LockedTarget() const;
  Ref<SceneObject> GroundMissileLockedTarget() const;
  void SetAirMissileLockedTarget(const Ref<SceneObject>& target);
  void SetGroundMissileLockedTarget(const Ref<SceneObject>& target);
  Ref<::UnitManager> AirMissileGlobalTarget() const;
  Ref<::UnitManager> GroundMissileGlobalTarget() const;
  void RefreshTargetLockerManagerPara();
  /// Whether the plane may follow its target.
  bool CanDFM() const;

  static bool IsInTutorial();

 private:
  // ---- what it hears
  void OnMissileFire1();
  void OnMissileFire2();
  void OnDfmBtn();
  void OnUnitDestroy(const Ref<::UnitManager>& unitManager);

  // ---- each frame
  void AutoChangeTarget();
  void CannonFire();
  void RecoverCannonLeftTime();
  void EnergyRecover();
  void ArmorRecover();
  void SetEnergyBar();
  void ReloadMissile();

  // These keep how the player holds his device from one life to the next.
  void RecordInputAcceleration();
  void RecoverInputAcceleration();

  void Shoot();
  void BeginCooling();
  void SendFinishCannonFireEvent();
  bool IsReloaded(double fireTime, const Ref<Tarn::MissileProperty>& missile) const;

  bool IsTarget(const Ref<::UnitManager>& unit, float lockDistance) const;
  Ref<::UnitManager> FindTarget(const Ref<Tarn::MissileProperty>& missile) const;

  float _lastEnergy = 0;
  Ref<::FlyController> flyController;
  Ref<Tarn::ExecuteOrder> executeOrder;
  Ref<Tarn::PlayerPlaneHierarchyKeeper> _keeper;
  DictionaryRef ColorSmokeParameters;

  Ref<Tarn::MissileProperty> freeMissilePropertyToAir, freeMissilePropertyToGround;
  Ref<Tarn::CannonProperty> freeCannonProperty;
  Ref<Tarn::DecoyProperty> freeDecoyProperty;

  Ref<::TargetLockerManager> targetLockerManager;
  Ref<::UnitManager> airMissileGlobalTarget, groundMissileGlobalTarget;
  Ref<SceneObject> airMissileLockedTarget, groundMissileLockedTarget;

  float _cannonLeftTime = 0;  // the cannon's heat: seconds of fire until it is too hot
  bool _isCannonButtonHoldOn = false;
  double _lastCannonLanchTime = 0;
  bool _isCannonColing = false;
  int consumeCannonAmount = 0;
  bool _isCannonFireLeft = true;
  bool _isBurstOpen = false;  // its end has yet to be told
  double _lastFireDecoyTime = 0;
};
