/*
 * Turns design tables and a player's upgrades into the property records that planes, weapons,
 * decoys, buildings and batteries carry into battle. Config functions build whole records, while
 * the functions declared through the two formula aliases each give a single float from the same
 * kinds of wrappers and tables. Records for planes are returned; those for bases and warships come
 * back through reference arguments. The class is all static and has no fields, so it keeps nothing
 * between calls, and the caller has to bring the tables and wrappers to every call.
 */
#pragma once
#include "engine/type/Object.h"
#include "profiles/goods/PremiumSnapshot.h"

// Declared without its values, which C++ allows for a scoped enum: its size is known to be that of
// int, so it can be passed by value below. The full definition elsewhere must keep int as its
// underlying type, or the two declarations clash.
enum class GameMode;
// Names are enough here, since these types appear below only inside Ref. Code that looks into a
// table or wrapper has to include its header itself.
class AIPlaneAttrCfgData;
class BaseGuardBattleUnitAttrCfgData;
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
// Records are only named here as well. Whoever reads or changes a field of a returned record needs
// the header of that record, not just this one.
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
  // Unlike the cannon's function below, this one takes the game mode, because the distance at
  // which a missile locks depends on the mode, as ModifyMissileLockDisByGameMode shows. It also
  // takes the table of collider sizes, which a cannon does without. Equipment is not among the
  // arguments of either.
  static Ref<Tarn::MissileProperty> ConfigMissileProperty(
      int planeId, int weaponId, const Ref<TechnologyParaWrapper>& tpWrapper,
      const Ref<CoatAttrWrapper>& coatAttrWrapper, const PremiumSnapshot& premiumSnapshot,
      const Ref<WeaponAttrCfgData>& weaponAttrCfgData, const Ref<PlaneParameterCfgData>& planeParameterCfgData,
      const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData, const Ref<PremiumCfgData>& premiumCfgData,
      const Ref<MissileColliderSizeCfgData>& missileColliderSizeCfgData, const Ref<WeaponProfile>& weaponProfile,
      GameMode gameMode);
  // Takes what the missile's function takes, less the game mode and the collider sizes. A new
  // influence on both weapons therefore has to be added to two parameter lists.
  static Ref<Tarn::CannonProperty> ConfigCannonProperty(
      int planeId, int weaponId, const Ref<TechnologyParaWrapper>& tpWrapper,
      const Ref<CoatAttrWrapper>& coatAttrWrapper, const PremiumSnapshot& premiumSnapshot,
      const Ref<WeaponAttrCfgData>& weaponAttrCfgData, const Ref<PlaneParameterCfgData>& planeParameterCfgData,
      const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData, const Ref<PremiumCfgData>& premiumCfgData,
      const Ref<WeaponProfile>& weaponProfile);
  // Gets neither technologies nor coat nor premium state, so upgrades of those kinds are not
  // handed to a decoy: its sources are the weapon table and the weapon's profile. Callers must use
  // the name as it is spelled here.
  static Ref<Tarn::DecoyProperty> ConfigDecoyPropery(int planeId, int weaponId,
                                                     const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
                                                     const Ref<WeaponProfile>& weaponProfile);

  // ---- single numbers of a plane
  using PlaneFormula = float(int planeId, const Ref<PlaneParameter>& planePara,
                             const Ref<TechnologyParaWrapper>& tpWrapper, const Ref<EquipmentAttrWrapper>& eaWrapper,
                             const Ref<CoatAttrWrapper>& coatAttrWrapper, const Ref<PlaneCommonAttrCfgData>& commonAttr,
                             const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData);
  // PlaneFormula is a function type, so this line and the twelve after it declare static member
  // functions, not pointers or variables. C++ does not let a function be defined through such an
  // alias: each definition has to write out the whole parameter list. A change to the alias
  // therefore means a change to thirteen definitions and to their callers.
  static PlaneFormula GetAgility;
  static PlaneFormula GetHP;
  static PlaneFormula GetSpeed;
  static PlaneFormula GetEnergy;
  static PlaneFormula GetEnergyAddPerSec;
  static PlaneFormula GetMotionConsumeReduce;
  static PlaneFormula GetDamageReduce;
  static PlaneFormula GetDFMFollowTime;
  static PlaneFormula GetDFMMissileAngleAdd;
  static PlaneFormula GetAntiInterference;
  static PlaneFormula GetInterferLockDistance;
  static PlaneFormula GetInterferMissileAngle;
  static PlaneFormula GetInterferLockSpeed;

  // ---- single numbers of a weapon on a plane
  using WeaponFormula = float(const Ref<PlaneParameter>& planePara, const Ref<WeaponAttr>& weaponAttr,
                              const Ref<TechnologyParaWrapper>& tpWrapper, const Ref<CoatAttrWrapper>& coatAttrWrapper,
                              const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData);
  // Declared through a function type too, now with the weapon's attributes and without planeId and
  // equipment. All eleven share one list, so they can be called alike, for missiles and cannons.
  static WeaponFormula GetMissileDamage;
  static WeaponFormula GetTraceAbility;
  static WeaponFormula GetMissileLockSpd;
  static WeaponFormula GetMissileReloadSpd;
  static WeaponFormula GetCriticalStrike;
  static WeaponFormula GetCannonDamage;
  static WeaponFormula GetCannonPrecision;
  static WeaponFormula GetHotTime;
  static WeaponFormula GetCannonCoolingTime;
  static WeaponFormula GetCannonDistance;
  static WeaponFormula GetCannonSpeed;
  // Stands apart from WeaponFormula because the distance to start from is an argument of its own,
  // lockDis, in front of the usual five. The caller thus chooses the distance on which the plane's
  // and the weapon's influences work.
  static float GetMissileLockDistance(float lockDis, const Ref<PlaneParameter>& planePara,
                                      const Ref<WeaponAttr>& weaponAttr, const Ref<TechnologyParaWrapper>& tpWrapper,
                                      const Ref<CoatAttrWrapper>& coatAttrWrapper,
                                      const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData);
  /// Online, missiles see less far; at a base, those against targets on the ground see farther.
  static float ModifyMissileLockDisByGameMode(int weaponId, float sourceDis, GameMode gameMode,
                                              const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData, bool isNpc);

  // ---- kinds of NPCs, by their AI id
  /// Those that have a level: its last two digits.
  static bool IsOrdinaryNpcPlane(int aiId);
  // The rule that the last two digits are a level is stated for ordinary planes only. An ordinary
  // id that ends in 07 has level 7; for an id of another kind the same digits should not be read
  // as a level without a look at that kind.
  static bool IsBossNpcPlane(int aiId);
  static bool NeedFlameTraceStateNpc(int aiId);
  static bool IsLevelRaceNpcPlane(int aiId);
  static bool IsAntiWarshipEnemy(int aiId);

  // ---- NPC planes of offline battles
  static Ref<Tarn::PlaneProperty> ConfigNpcPlane_PlaneProperty(int aiID, int planeId,
                                                               const Ref<AIPlaneAttrCfgData>& aiPlaneAttrCfgData,
                                                               const Ref<PlaneParameterCfgData>& planeParameterCfgData,
                                                               GameMode gameMode);
  // The AI id and the plane's id take the place of a weapon id here, and no weapon table is
  // passed. Nothing of the player's goes in either: no technologies, coat, premium state or weapon
  // profile.
  static Ref<Tarn::CannonProperty> ConfigNpcPlane_CannonProperty(
      int aiID, int planeId, const Ref<AIPlaneAttrCfgData>& aiPlaneAttrCfgData,
      const Ref<PlaneParameterCfgData>& planeParameterCfgData,
      const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData, GameMode gameMode);
  /// `isMissileGr` asks for its missile against targets on the ground.
  static Ref<Tarn::MissileProperty> ConfigNpcPlane_MissileProperty(
      int aiID, int planeId, bool isMissileGr, const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
      const Ref<AIPlaneAttrCfgData>& aiPlaneAttrCfgData,
      const Ref<MissileColliderSizeCfgData>& missileColliderSizeCfgData,
      const Ref<PlaneParameterCfgData>& planeParameterCfgData,
      const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData, GameMode gameMode);
  // Needs only the AI id: planeId and the game mode, which the other three NPC functions take, are
  // absent. Two NPCs with the same AI id but different planes are thus asked for in the same way.
  static Ref<Tarn::DecoyProperty> ConfigNpcPlane_DecoyProperty(int aiID,
                                                               const Ref<AIPlaneAttrCfgData>& aiPlaneAttrCfgData,
                                                               const Ref<WeaponAttrCfgData>& weaponAttrCfgData);

  // ---- buildings and batteries of a base. These make the records that their arguments then refer to.
  static void ConfigBuilding(int aiID, Ref<Tarn::UnitProperty>& unitProperty,
                             const Ref<BaseGuardBattleUnitAttrCfgData>& baseGuardBattleUnitAttrCfgData);
  // Both records are handed back through the arguments, which must be variables of exactly these
  // Ref types. A copy of such a Ref made before the call goes on referring to the old record, so
  // share the records only after the call.
  static void ConfigCannonBattery(int aiID, Ref<Tarn::UnitProperty>& unitProperty,
                                  Ref<Tarn::CannonProperty>& cannonProperty,
                                  const Ref<BaseGuardBattleUnitAttrCfgData>& baseGuardBattleUnitAttrCfgData);
  // Takes the common plane attributes besides the table of base units, which the cannon battery
  // does not need. The game mode is not passed, unlike for the missiles of warships.
  static void ConfigMissileBattery(int aiID, Ref<Tarn::UnitProperty>& unitProperty,
                                   Ref<Tarn::MissileProperty>& missileProperty,
                                   const Ref<BaseGuardBattleUnitAttrCfgData>& baseGuardBattleUnitAttrCfgData,
                                   const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData);

  // ---- batteries of warships, in the same way
  static void ConfigWarshipCannonBattery(int unitLevel, Ref<Tarn::UnitProperty>& unitProperty,
                                         Ref<Tarn::CannonProperty>& cannonProperty);
  // Chosen by the unit's level instead of an AI id. The cannon battery above takes no table at
  // all, whereas the missile needs three of them and the game mode.
  static void ConfigWarshipMissileBattery(int unitLevel, Ref<Tarn::UnitProperty>& unitProperty,
                                          Ref<Tarn::MissileProperty>& missileProperty,
                                          const Ref<MissileColliderSizeCfgData>& missileColliderSizeCfgData,
                                          const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
                                          const Ref<WeaponAttrCfgData>& weaponAttrCfgData, GameMode gameMode);
};
