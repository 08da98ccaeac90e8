/*
 * Works out the battle numbers of a plane and its weapons and packs them into new records. Each
 * formula joins a base value with the shares of plane offset, technologies, equipment and paint,
 * as far as these count for that number. The record builders look up the table rows, run the
 * formulas with one fixed set of arguments, then apply premium boosts, game mode rules and limits.
 * Values that must be above 0 go through one check, and later steps may build on the value it
 * accepted, so the order of assignments matters.
 */
#include "config/stats/PropertyCfg.h"

#include "activities/data/PremiumCfgData.h"
#include "battle/flow/GameModeHelper.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "config/weapons/MissileColliderSizeCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "engine/text/Text.h"
#include "profiles/WeaponProfile.h"

using enum ParameterType;

// ---------------------------------------------------------------- formulas

namespace {

/// What the numbers of a plane are made of. Sums keep the order in which they are written: another one rounds
/// otherwise.
struct PlaneParts {
  // These are references to the caller's arguments, so a PlaneParts must not outlive the formula
  // call that builds it.
  const Ref<PlaneParameter>& Plane;
  const Ref<TechnologyParaWrapper>& Technologies;
  const Ref<CoatAttrWrapper>& Paint;
  const Ref<PlaneCommonAttrCfgData>& Common;

  /// The plane's value without its offset, and with it.
  float Basic(ParameterType type) const { return Plane->GetBasicAttr(type, Common); }
  // Formulas that start from this value already have the offset in it and must not add `Offset`
  // again; those that start from `Basic` add it themselves where it counts.
  float Combined(ParameterType type) const { return Plane->GetCombineAttr(type, Common); }
  float Offset(ParameterType type) const { return Plane->GetOffsetAttrOrDefault(type); }
  // A player without technologies passes none here, and 0 is neutral both as an added amount and
  // as a share next to the 1 in a factor.
  float Tech(ParameterType type) const { return Technologies ? Technologies->GetAttrOrDefault(type) : 0; }
  // There is no check as in `Tech`: a paint wrapper has to be passed even when the paint changes
  // nothing.
  float Coat(ParameterType type) const { return Paint->GetAttrOrDefault(type); }
};

}  // namespace

// Defines one member function whose body is the given expression, with `p` and `equip` in scope.
// The expression is variadic so that a comma in it does not split it into more macro arguments.
// `equip` is marked as maybe unused because some formulas give equipment no share. The parameter
// list has to match PlaneFormula in the header, or the definition no longer belongs to the
// declaration there.
#define PLANE_FORMULA(name, ...)                                                                                      \
  float PropertyCfg::name(int planeId, const Ref<PlaneParameter>& planePara,                                          \
                          const Ref<TechnologyParaWrapper>& tpWrapper, const Ref<EquipmentAttrWrapper>& eaWrapper,    \
                          const Ref<CoatAttrWrapper>& coatAttrWrapper, const Ref<PlaneCommonAttrCfgData>& commonAttr, \
                          const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData) {                                    \
    const PlaneParts p{planePara, tpWrapper, coatAttrWrapper, commonAttr};                                            \
    [[maybe_unused]] const auto equip = [&](ParameterType type) {                                                     \
      return eaWrapper->GetEquipmentAttrValue(planeId, type, equipmentAttrCfgData);                                   \
    };                                                                                                                \
    return __VA_ARGS__;                                                                                               \
  }

// Shares inside one factor add up and do not compound: a basic speed of 100 with 0.1 from
// equipment and 0.05 from paint gives 100 * 1.15 = 115. Terms outside the factor are flat amounts:
// a combined armor of 100 with 0.1 from equipment, 0.2 from technologies and 5 from paint gives
// 100 * 1.3 + 5 = 135 HP. Whether a table value is a share or an amount therefore depends on the
// formula that reads it.
PLANE_FORMULA(GetAgility, p.Combined(agility) + equip(agility) + p.Coat(agility))
PLANE_FORMULA(GetHP, p.Combined(armor) * (equip(armor) + 1 + p.Tech(armor)) + p.Coat(armor))
PLANE_FORMULA(GetSpeed, p.Basic(planeSpeed) *
                            (equip(planeSpeed) + 1 + p.Offset(planeSpeed) + p.Tech(planeSpeed) + p.Coat(planeSpeed)))
PLANE_FORMULA(GetEnergy, p.Basic(totalEnergy) * (p.Tech(totalEnergy) + 1 + p.Offset(totalEnergy)) + equip(totalEnergy) +
                             p.Coat(totalEnergy))
PLANE_FORMULA(GetEnergyAddPerSec,
              p.Basic(energyRegeneration) *
                  (equip(energyRegeneration) + 1 + p.Offset(energyRegeneration) + p.Coat(energyRegeneration)))
PLANE_FORMULA(GetMotionConsumeReduce,
              p.Basic(motionConsumption) + p.Tech(motionConsumption) + p.Coat(motionConsumption))
PLANE_FORMULA(GetDamageReduce, p.Basic(reducedDamage) * (p.Tech(reducedDamage) + 1 + equip(reducedDamage) +
                                                         p.Offset(reducedDamage) + p.Coat(reducedDamage)))
PLANE_FORMULA(GetDFMFollowTime, p.Basic(dfmMaxTraceTime) * (p.Offset(dfmMaxTraceTime) + 1 + p.Tech(dfmMaxTraceTime)))
PLANE_FORMULA(GetDFMMissileAngleAdd, p.Common->DfmMissileAngleAdd*(p.Tech(dfmMissileTraceAngle) + 1))
PLANE_FORMULA(GetAntiInterference, p.Tech(o_DZGR) + p.Coat(o_DZGR))
PLANE_FORMULA(GetInterferLockDistance,
              p.Tech(o_missileLockRange) + equip(o_missileLockRange) + p.Coat(o_missileLockRange))
PLANE_FORMULA(GetInterferMissileAngle,
              p.Tech(o_missileTraceAngle) + equip(o_missileTraceAngle) + p.Coat(o_missileTraceAngle))
PLANE_FORMULA(GetInterferLockSpeed, equip(o_missileLockSpeed) + p.Coat(o_missileLockSpeed))

#define WEAPON_FORMULA(name, ...)                                                                                   \
  float PropertyCfg::name(const Ref<PlaneParameter>& planePara, const Ref<WeaponAttr>& weaponAttr,                  \
                          const Ref<TechnologyParaWrapper>& tpWrapper, const Ref<CoatAttrWrapper>& coatAttrWrapper, \
                          const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData) {                              \
    const PlaneParts p{planePara, tpWrapper, coatAttrWrapper, planeCommonAttrCfgData};                              \
    [[maybe_unused]] const auto own = [&](ParameterType type) { return weaponAttr->GetAttrValueOrDefault(type); };  \
    return __VA_ARGS__;                                                                                             \
  }

WEAPON_FORMULA(GetMissileDamage,
               (own(missileDamage) + p.Offset(missileDamage)) * (p.Tech(missileDamage) + 1) + p.Coat(missileDamage))
WEAPON_FORMULA(GetTraceAbility, own(missileTraceAngle) * (p.Offset(missileTraceAngle) + 1 + p.Tech(missileTraceAngle) +
                                                          p.Coat(missileTraceAngle)))
WEAPON_FORMULA(GetMissileLockSpd, p.Basic(missileLockSpeed) * (p.Tech(missileLockSpeed) + 1 +
                                                               p.Offset(missileLockSpeed) + p.Coat(missileLockSpeed)))
WEAPON_FORMULA(GetMissileReloadSpd,
               p.Basic(reloadMissileTime) *
                   (p.Tech(reloadMissileTime) + 1 + p.Offset(reloadMissileTime) + p.Coat(reloadMissileTime)))
WEAPON_FORMULA(GetCriticalStrike,
               p.Basic(criticalStrike) + p.Offset(criticalStrike) + p.Tech(criticalStrike) + p.Coat(criticalStrike))
WEAPON_FORMULA(GetCannonDamage,
               (p.Offset(cannonDamage) + own(cannonDamage)) * (p.Tech(cannonDamage) + 1) + p.Coat(cannonDamage))
WEAPON_FORMULA(GetCannonPrecision, own(cannonPrecision) * (p.Offset(cannonPrecision) + 1 + p.Coat(cannonPrecision)))
WEAPON_FORMULA(GetHotTime,
               own(cannonOverheatThreshold) * (p.Offset(cannonOverheatThreshold) + 1 + p.Coat(cannonOverheatThreshold)))
WEAPON_FORMULA(GetCannonCoolingTime,
               p.Basic(cannonCoolingTime) *
                   (1 - p.Tech(cannonCoolingTime) - p.Offset(cannonCoolingTime) - p.Coat(cannonCoolingTime)))
WEAPON_FORMULA(GetCannonDistance, p.Basic(cannonRange) * (p.Tech(cannonRange) + 1 + p.Offset(cannonRange)))
WEAPON_FORMULA(GetCannonSpeed, own(cannonSpeed) * (p.Tech(cannonSpeed) + 1))

float PropertyCfg::GetMissileLockDistance(float lockDis, const Ref<PlaneParameter>& planePara, const Ref<WeaponAttr>&,
                                          const Ref<TechnologyParaWrapper>& tpWrapper,
                                          const Ref<CoatAttrWrapper>& coatAttrWrapper,
                                          const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData) {
  // The weapon parameter has no name because the caller has already chosen the base distance and
  // passes it as `lockDis`.
  const PlaneParts p{planePara, tpWrapper, coatAttrWrapper, planeCommonAttrCfgData};
  // With a distance of 1000, an offset of 0.1 and 0.05 from technologies, the result is 1000 *
  // 1.15 = 1150.
  return (p.Offset(missileLockRange) + 1 + p.Tech(missileLockRange) + p.Coat(missileLockRange)) * lockDis;
}

// Applies at most one of two changes, since their id ranges do not meet: ids up to 29 can be
// scaled, ids from 31 can get an addition, and 30 passes through unchanged.
float PropertyCfg::ModifyMissileLockDisByGameMode(int weaponId, float sourceDis, GameMode gameMode,
                                                  const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
                                                  bool isNpc) {
  float distance = sourceDis;
  // Only here does `isNpc` count. With a scale of 0.8, a distance of 500 becomes 400 for a player
  // and stays 500 for an NPC.
  if (weaponId <= 29 && !isNpc && GameModeHelper::IsOnlineMode(gameMode)) {
    distance = planeCommonAttrCfgData->PvpMissileLockDisScale * distance;
  }
  // This is a fixed distance, not a share, so it helps missiles with a short range relatively
  // more.
  if (weaponId >= 31 && GameModeHelper::IsBaseDefenseBattle(gameMode)) {
    distance = distance + static_cast<float>(planeCommonAttrCfgData->BDBGrRangeAdd);
  }
  return distance;
}

// ---------------------------------------------------------------- records

/// Battles divide by these numbers, or wait for them to pass: one that is not above 0 would stop them.
static void SetUsable(float& field, float value, const char* name, int id) {
  // NaN fails the comparison with 0, but infinity passes it and needs the second test. Infinity is
  // what `1 / rate` gives for a rate of 0, so callers can pass a reciprocal without testing the
  // rate first.
  if (value > 0 && std::isfinite(value)) {
    field = value;
  } else {
    // The field has not been touched at this point, so the message shows the value that stays in
    // force.
    Log::Error(Format("{0} of {1} would be {2}, so {3} counts.", name, id, value, field));
  }
}

Ref<Tarn::PlaneProperty> PropertyCfg::ConfigPlaneProperty(
    int planeId, int coatId, const Ref<EquipmentAttrWrapper>& eaWrapper, const Ref<TechnologyParaWrapper>& tpWrapper,
    const Ref<CoatAttrWrapper>& coatAttrWrapper, const PremiumSnapshot& premiumSnapshot,
    const Ref<PlaneParameterCfgData>& planeParameterCfgData, const Ref<PlaneCommonAttrCfgData>& commonAttr,
    const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData, const Ref<PremiumCfgData>& premiumCfgData) {
  // The record exists before any lookup, so an unknown plane still gives the caller a record, with
  // the two ids set and the rest at its starting values.
  auto plane = New<Tarn::PlaneProperty>();
  plane->Id = planeId;
  plane->CoatId = coatId;
  const auto parameter = planeParameterCfgData->GetPlaneParameter(planeId);
  if (!parameter) return plane;
  // Binds the arguments once, so that all formulas of this record work on the same plane,
  // equipment, paint and technologies.
  const auto get = [&](PlaneFormula& formula) {
    return formula(planeId, parameter, tpWrapper, eaWrapper, coatAttrWrapper, commonAttr, equipmentAttrCfgData);
  };

  plane->RotateSpeed = get(GetAgility);
  plane->HP = get(GetHP);
  // NormalSpeed has to be set before the two speeds below, which are derived from the field and
  // not from the formula. If the computed speed is refused, they then follow the value that was
  // kept.
  SetUsable(plane->NormalSpeed, get(GetSpeed), "NormalSpeed", planeId);
  SetUsable(plane->MaxSpeed, plane->NormalSpeed * commonAttr->MaxSpeedParam, "MaxSpeed", planeId);
  // The second parameter is divided by the normal speed, so its part shrinks as planes get faster.
  // With parameters 50 and 10000, a normal speed of 200 gives 50 + 50 = 100, and one of 400 gives
  // 50 + 25 = 75.
  SetUsable(plane->MinSpeed, commonAttr->MinSpeedParam1 + commonAttr->MinSpeedParam2 / plane->NormalSpeed, "MinSpeed",
            planeId);
  plane->MaxEnergy = get(GetEnergy);
  plane->EnergyAddPerSec = get(GetEnergyAddPerSec);
  plane->MotionConsumeReduce = get(GetMotionConsumeReduce);
  plane->DamageReduce = get(GetDamageReduce);
  // The boost needs both the flag in the snapshot and a row in the premium table. It is added to
  // the recovery the record starts with and does not replace it.
  if (const auto boost = premiumSnapshot.armor ? premiumCfgData->GetPremium(PremiumType::Armor) : nullptr) {
    plane->ArmorRecoverPerSec += boost->Affect;
  }

  plane->DFMFollowTime = get(GetDFMFollowTime);
  // Comes straight from the common table, so it is the same for all planes and no upgrade changes
  // it.
  plane->DFMFollowAngle = commonAttr->DfmTraceAnglePerSecond;
  plane->DFMMissileAngleAdd = get(GetDFMMissileAngleAdd);

  // The interference numbers have no base value from the plane: they are sums of upgrade shares
  // alone.
  plane->AntiInterference = get(GetAntiInterference);
  plane->InterferLockDistance = get(GetInterferLockDistance);
  plane->InterferMissileAngle = get(GetInterferMissileAngle);
  plane->InterferLockSpeed = get(GetInterferLockSpeed);
  return plane;
}

/// The free weapon of its kind stands in for an unknown one. None when that has no row either.
static Ref<WeaponAttr> FindWeapon(int weaponId, const Ref<WeaponAttrCfgData>& weapons) {
  // Callers must go on with the Id of the weapon they get back, because it may differ from the one
  // they asked for.
  if (const auto weapon = weapons->GetWeaponAttr(weaponId)) return weapon;
  const WeaponType kind = CfgDataUtils::GetWeaponType(weaponId);
  // The price table comes from the global collection and not from a parameter, so it has to be
  // loaded there before an unknown weapon can be replaced.
  const int freeWeapon = CfgDataCollection::GetWeaponPriceCfgData()->GetFreeWeapon(kind);
  Log::Error(Format("Weapon {0} has no row in weaponAttr; {1} takes its place.", weaponId, freeWeapon));
  return weapons->GetWeaponAttr(freeWeapon);
}
static float WithBoost(float damage, const PremiumSnapshot& snapshot, const Ref<PremiumCfgData>& premiums) {
  // The boost is a share of the finished damage: 200 with an Affect of 0.25 becomes 250. It comes
  // after the formula, so it also raises the flat amount from paint.
  const auto boost = snapshot.attack ? premiums->GetPremium(PremiumType::Attack) : nullptr;
  return boost ? damage + damage * boost->Affect : damage;
}

Ref<Tarn::MissileProperty> PropertyCfg::ConfigMissileProperty(
    int planeId, int weaponId, const Ref<TechnologyParaWrapper>& tpWrapper, const Ref<CoatAttrWrapper>& coatAttrWrapper,
    const PremiumSnapshot& premiumSnapshot, const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
    const Ref<PlaneParameterCfgData>& planeParameterCfgData, const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
    const Ref<PremiumCfgData>& premiumCfgData, const Ref<MissileColliderSizeCfgData>& missileColliderSizeCfgData,
    const Ref<WeaponProfile>& weaponProfile, GameMode gameMode) {
  auto missile = New<Tarn::MissileProperty>();
  const auto weapon = FindWeapon(weaponId, weaponAttrCfgData);
  const auto plane = planeParameterCfgData->GetPlaneParameter(planeId);
  // Both rows are needed by the formulas. When one is absent the record goes back untouched, and
  // even its Id is not that of the requested weapon.
  if (!weapon || !plane) return missile;
  const auto get = [&](WeaponFormula& formula) {
    return formula(plane, weapon, tpWrapper, coatAttrWrapper, planeCommonAttrCfgData);
  };
  const int id = missile->Id = weapon->Id;
  // Weapons of other types keep the target type with which the record begins.
  if (weapon->WType == WeaponType::MissileGr) missile->TargetType = Tarn::TargetType::Ground;
  if (weapon->WType == WeaponType::Missile) missile->TargetType = Tarn::TargetType::Air;
  missile->Count = weaponProfile->GetAmount(id);

  missile->Damage = WithBoost(get(GetMissileDamage), premiumSnapshot, premiumCfgData);
  missile->MissileBurnDamage = weapon->GetAttrValueOrDefault(missileBurnDamage);
  missile->X2DamageProbability = get(GetCriticalStrike);

  // A weapon's own range wins when it is above 0; otherwise the common range is the base. Upgrades
  // scale whichever was chosen.
  const float ownRange = weapon->GetAttrValueOrDefault(missileLockRange);
  const float range = GetMissileLockDistance(ownRange > 0 ? ownRange : planeCommonAttrCfgData->MissileLockRange, plane,
                                             weapon, tpWrapper, coatAttrWrapper, planeCommonAttrCfgData);
  // The mode rule comes last, so its scale covers the upgrades too, while its addition is not
  // enlarged by them. The record is for a player's plane, hence `false` for the NPC flag.
  missile->LockDistance = ModifyMissileLockDisByGameMode(id, range, gameMode, planeCommonAttrCfgData, false);
  // The formulas give rates and the record holds times, so a higher rate means a shorter wait: 4
  // becomes 0.25. A rate of 0 becomes infinity and is refused.
  SetUsable(missile->LockTime, 1 / get(GetMissileLockSpd), "LockTime", id);
  SetUsable(missile->ReloadTime, 1 / get(GetMissileReloadSpd), "ReloadTime", id);

  // Speed and acceleration are read from the weapon row alone; no upgrade has a share in them.
  SetUsable(missile->Speed, weapon->GetAttrValueOrDefault(missileSpeed), "Speed", id);
  missile->SpeedUp = weapon->GetAttrValueOrDefault(missileSpeedUp);
  missile->TraceAbility = get(GetTraceAbility);
  missile->MaxRotateAngle = weaponAttrCfgData->GetMissileMaxTraceAngle(id);
  // The size depends on the game mode and not on the weapon.
  missile->ColliderSize = missileColliderSizeCfgData->GetColliderSize(gameMode);
  missile->LiveTime = 7;
  return missile;
}

Ref<Tarn::CannonProperty> PropertyCfg::ConfigCannonProperty(
    int planeId, int weaponId, const Ref<TechnologyParaWrapper>& tpWrapper, const Ref<CoatAttrWrapper>& coatAttrWrapper,
    const PremiumSnapshot& premiumSnapshot, const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
    const Ref<PlaneParameterCfgData>& planeParameterCfgData, const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
    const Ref<PremiumCfgData>& premiumCfgData, const Ref<WeaponProfile>& weaponProfile) {
  auto cannon = New<Tarn::CannonProperty>();
  const auto weapon = FindWeapon(weaponId, weaponAttrCfgData);
  const auto plane = planeParameterCfgData->GetPlaneParameter(planeId);
  // Same rule as for missiles: without both rows the record keeps its starting values.
  if (!weapon || !plane) return cannon;
  const auto get = [&](WeaponFormula& formula) {
    return formula(plane, weapon, tpWrapper, coatAttrWrapper, planeCommonAttrCfgData);
  };
  const int id = cannon->Id = weapon->Id;
  cannon->Count = weaponProfile->GetAmount(id);

  cannon->Damage = WithBoost(get(GetCannonDamage), premiumSnapshot, premiumCfgData);
  cannon->CannonPierceDamage = weapon->GetAttrValueOrDefault(cannonPierceDamage);
  // The precision formula sets the size of the collider, so a higher result makes shots hit a
  // wider area.
  cannon->ColliderSize = get(GetCannonPrecision);
  cannon->Distance = get(GetCannonDistance);
  SetUsable(cannon->Speed, get(GetCannonSpeed), "Speed", id);

  cannon->HotTime = get(GetHotTime);
  // Upgrades are subtracted from 1 in this formula, so shares that sum to more than 1 turn the
  // time negative: 0.5 + 0.3 + 0.3 leaves a factor of -0.1. The limit makes that 0, which is
  // allowed here, unlike for the values that go through SetUsable.
  cannon->ColdTime = std::max(0.f, get(GetCannonCoolingTime));
  // A frequency of 10 gives an interval of 0.1. It comes from the common table, so all cannons
  // share it.
  SetUsable(cannon->SparkInterval, 1 / planeCommonAttrCfgData->CannonFrequency, "SparkInterval", id);
  return cannon;
}

// Decoys use no plane formulas, so the plane id has no name here and no plane row is needed; the
// values come directly from the weapon row.
Ref<Tarn::DecoyProperty> PropertyCfg::ConfigDecoyPropery(int, int weaponId,
                                                         const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
                                                         const Ref<WeaponProfile>& weaponProfile) {
  auto decoy = New<Tarn::DecoyProperty>();
  const auto weapon = FindWeapon(weaponId, weaponAttrCfgData);
  if (!weapon) return decoy;
  // Set first because the count below is looked up by the Id of the weapon found.
  decoy->Id = weapon->Id;
  decoy->Count = weaponProfile->GetAmount(decoy->Id);
  decoy->ColdTime = weapon->GetAttrValueOrDefault(decoyCoolingdown);
  decoy->Sustain = weapon->GetAttrValueOrDefault(decoySustain);
  decoy->Effect = weapon->GetAttrValueOrDefault(decoyEffect);
  return decoy;
}
