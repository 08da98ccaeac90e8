/*
 * Declares the calculations that turn design tables and a player's upgrades into battle records
 * for planes, missiles, cannons and decoys. All functions are static and take the tables and
 * wrappers they work on as arguments. The record builders call the single-number formulas, which
 * can also be called alone, for one value without a whole record. A formula gives the raw result;
 * limits, reciprocals and premium boosts are added only by the builders.
 */
#pragma once
#include "battle/flow/GameMode.h"
#include "engine/type/Object.h"
#include "profiles/PremiumSnapshot.h"

class AIPlaneAttrCfgData;
class BaseGuardBattleUnitAttrCfgData;
// Forward declarations are enough for signatures that name a type only inside Ref. Code that reads
// a returned record has to include that record's own header.
class CoatAttrWrapper;
class EquipmentAttrCfgData;
class EquipmentAttrWrapper;
class MissileColliderSizeCfgData;
class PlaneCommonAttrCfgData;
class PlaneParameter;
class PlaneParameterCfgData;
class PremiumCfgData;
class TechnologyParaWrapper;
class WeaponAttr;
class WeaponAttrCfgData;
class WeaponProfile;
namespace Tarn {
class CannonProperty;
class DecoyProperty;
class MissileProperty;
class PlaneProperty;
class UnitProperty;
}  // namespace Tarn

/// The numbers with which units fight, worked out from the design tables and from what the player has made of his
/// planes. Each call makes new records. What a table lacks is logged, and the record keeps the value that it begins
/// with.
class PropertyCfg {
 public:
  // ---- the player's plane. It may have no technologies: `tpWrapper` is none then.
  static Ref<Tarn::PlaneProperty> ConfigPlaneProperty(
      int planeId, int coatId, const Ref<EquipmentAttrWrapper>& eaWrapper, const Ref<TechnologyParaWrapper>& tpWrapper,
      const Ref<CoatAttrWrapper>& coatAttrWrapper, const PremiumSnapshot& premiumSnapshot,
      const Ref<PlaneParameterCfgData>& planeParameterCfgData, const Ref<PlaneCommonAttrCfgData>& commonAttr,
      const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData, const Ref<PremiumCfgData>& premiumCfgData);
  // The Id in the result can differ from `weaponId`, because an unknown weapon is replaced by the
  // free one of its kind. `gameMode` affects the lock distance and the collider size.
  static Ref<Tarn::MissileProperty> ConfigMissileProperty(
      int planeId, int weaponId, const Ref<TechnologyParaWrapper>& tpWrapper,
      const Ref<CoatAttrWrapper>& coatAttrWrapper, const PremiumSnapshot& premiumSnapshot,
      const Ref<WeaponAttrCfgData>& weaponAttrCfgData, const Ref<PlaneParameterCfgData>& planeParameterCfgData,
      const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData, const Ref<PremiumCfgData>& premiumCfgData,
      const Ref<MissileColliderSizeCfgData>& missileColliderSizeCfgData, const Ref<WeaponProfile>& weaponProfile,
      GameMode gameMode);
  // Replaces an unknown weapon in the same way as for missiles, but no number here depends on the
  // game mode.
  static Ref<Tarn::CannonProperty> ConfigCannonProperty(
      int planeId, int weaponId, const Ref<TechnologyParaWrapper>& tpWrapper,
      const Ref<CoatAttrWrapper>& coatAttrWrapper, const PremiumSnapshot& premiumSnapshot,
      const Ref<WeaponAttrCfgData>& weaponAttrCfgData, const Ref<PlaneParameterCfgData>& planeParameterCfgData,
      const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData, const Ref<PremiumCfgData>& premiumCfgData,
      const Ref<WeaponProfile>& weaponProfile);
  // `planeId` has no effect on the result.
  static Ref<Tarn::DecoyProperty> ConfigDecoyPropery(int planeId, int weaponId,
                                                     const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
                                                     const Ref<WeaponProfile>& weaponProfile);

  // ---- single numbers of a plane
  using PlaneFormula = float(int planeId, const Ref<PlaneParameter>& planePara,
                             const Ref<TechnologyParaWrapper>& tpWrapper, const Ref<EquipmentAttrWrapper>& eaWrapper,
                             const Ref<CoatAttrWrapper>& coatAttrWrapper, const Ref<PlaneCommonAttrCfgData>& commonAttr,
                             const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData);
  // A function type can declare a member but not define it, so the definitions spell out the
  // parameters. The shared type lets a builder pass any of these formulas through one helper.
  static PlaneFormula GetAgility;
  static PlaneFormula GetHP;
  static PlaneFormula GetSpeed;
  static PlaneFormula GetEnergy;
  // Technologies have no share in this one.
  static PlaneFormula GetEnergyAddPerSec;
  static PlaneFormula GetMotionConsumeReduce;
  static PlaneFormula GetDamageReduce;
  static PlaneFormula GetDFMFollowTime;
  // Starts from the common table and not from the plane, and only technologies raise it.
  static PlaneFormula GetDFMMissileAngleAdd;
  static PlaneFormula GetAntiInterference;
  static PlaneFormula GetInterferLockDistance;
  static PlaneFormula GetInterferMissileAngle;
  static PlaneFormula GetInterferLockSpeed;

  // ---- single numbers of a weapon on a plane
  using WeaponFormula = float(const Ref<PlaneParameter>& planePara, const Ref<WeaponAttr>& weaponAttr,
                              const Ref<TechnologyParaWrapper>& tpWrapper, const Ref<CoatAttrWrapper>& coatAttrWrapper,
                              const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData);
  // The plane's offset is an amount here and is added before technologies scale: a damage of 100
  // with an offset of 20, 0.1 from technologies and 5 from paint gives 120 * 1.1 + 5 = 137.
  static WeaponFormula GetMissileDamage;
  static WeaponFormula GetTraceAbility;
  // This and the reload formula give rates; the missile record stores their reciprocals as times.
  static WeaponFormula GetMissileLockSpd;
  static WeaponFormula GetMissileReloadSpd;
  // A plain sum of four values, so each counts as an amount and not as a share.
  static WeaponFormula GetCriticalStrike;
  static WeaponFormula GetCannonDamage;
  static WeaponFormula GetCannonPrecision;
  static WeaponFormula GetHotTime;
  // Can be negative when the upgrades are large; the cannon record limits it to 0.
  static WeaponFormula GetCannonCoolingTime;
  static WeaponFormula GetCannonDistance;
  static WeaponFormula GetCannonSpeed;
  // Scales the distance it is given and takes nothing from `weaponAttr`, so the caller has to
  // choose between the weapon's own range and the common one.
  static float GetMissileLockDistance(float lockDis, const Ref<PlaneParameter>& planePara,
                                      const Ref<WeaponAttr>& weaponAttr, const Ref<TechnologyParaWrapper>& tpWrapper,
                                      const Ref<CoatAttrWrapper>& coatAttrWrapper,
                                      const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData);
  /// Online, missiles see less far; at a base, those against targets on the ground see farther.
  static float ModifyMissileLockDisByGameMode(int weaponId, float sourceDis, GameMode gameMode,
                                              const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData, bool isNpc);
};
