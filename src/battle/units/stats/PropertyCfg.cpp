/*
 * Builds the records that a battle uses for planes, cannons, missiles, decoys and ground units.
 * For the player, small formulas with one signature per kind combine the values of plane, weapon,
 * technologies, equipment and coat, and the `Config...` methods write the results into new
 * records. NPC planes skip the formulas: their row is read directly and raised by an `NpcScale`.
 * Units of bases and warships get their HP, and batteries their weapon too, from a row found by id
 * or level. A missing row does not stop a method: the caller still gets a record, with defaults
 * where nothing could be read.
 */
#include "battle/units/stats/PropertyCfg.h"

#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/stats/NpcScale.h"
#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/bases/BaseGuardBattleUnitAttrCfgData.h"
#include "config/bases/LabWeaponAttrCfgData.h"
#include "config/economy/PremiumCfgData.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/AppCfgData.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "config/weapons/MissileColliderSizeCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "engine/text/Text.h"
#include "profiles/planes/WeaponProfile.h"
#include "profiles/records/WeekInfoProfile.h"
#include "server/player/ProfileMgr.h"

using enum ParameterType;

// ---------------------------------------------------------------- formulas

namespace {

/// What the numbers of a plane are made of. Sums keep the order in which they are written: another one rounds
/// otherwise.
struct PlaneParts {
  // These refer to the caller's arguments and copy nothing, so a `PlaneParts` must not outlive the
  // formula call that makes it.
  const Ref<PlaneParameter>& Plane;
  const Ref<TechnologyParaWrapper>& Technologies;
  const Ref<CoatAttrWrapper>& Paint;
  const Ref<PlaneCommonAttrCfgData>& Common;

  /// The plane's value without its offset, and with it.
  float Basic(ParameterType type) const { return Plane->GetBasicAttr(type, Common); }
  // Formulas that start from `Combined` leave out `Offset`, which is already inside. Those on
  // `Basic` add it themselves where it counts. Using both `Combined` and `Offset` would count it
  // twice.
  float Combined(ParameterType type) const { return Plane->GetCombineAttr(type, Common); }
  float Offset(ParameterType type) const { return Plane->GetOffsetAttrOrDefault(type); }
  // Technologies may be null, which counts as no bonus. `Paint` has no such check, so callers must
  // pass a coat wrapper in every case.
  float Tech(ParameterType type) const { return Technologies ? Technologies->GetAttrOrDefault(type) : 0; }
  float Coat(ParameterType type) const { return Paint->GetAttrOrDefault(type); }
};

}  // namespace

// Each use defines one method with the same parameter list, so that `ConfigPlaneProperty` can call
// them through a single lambda. The formula is variadic so that commas in it get past the
// preprocessor. Formulas without equipment leave `equip` unused, hence the attribute.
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

// Bonuses come as shares or as amounts. Shares are summed with the 1 before they multiply, so they
// do not compound; amounts are added outside the brackets. In `GetHP`, 1000 armor with 0.1 from
// equipment, 0.2 from technologies and 50 from the coat gives 1000 * 1.3 + 50 = 1350. Agility
// takes amounts only.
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
PLANE_FORMULA(GetDFMMissileAngleAdd, (p.Tech(dfmMissileTraceAngle) + 1) * p.Common->DfmMissileAngleAdd)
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
  // The base range is a parameter because `ConfigMissileProperty` chooses between the weapon's
  // range and a common one. An offset of 0.1 and 0.05 from technologies turn 1000 into 1150.
  const PlaneParts p{planePara, tpWrapper, coatAttrWrapper, planeCommonAttrCfgData};
  return (p.Offset(missileLockRange) + 1 + p.Tech(missileLockRange) + p.Coat(missileLockRange)) * lockDis;
}

// The two changes exclude each other by id: up to 29 the range is scaled, from 31 on it is raised,
// and 30 keeps its range in both modes. NPCs are spared the online scale but do get the addition
// in base defense.
float PropertyCfg::ModifyMissileLockDisByGameMode(int weaponId, float sourceDis, GameMode gameMode,
                                                  const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
                                                  bool isNpc) {
  float distance = sourceDis;
  if (weaponId <= 29 && !isNpc && GameModeHelper::IsOnlineMode(gameMode)) {
    distance = planeCommonAttrCfgData->PvpMissileLockDisScale * distance;
  }
  if (weaponId >= 31 && GameModeHelper::IsBaseDefenseBattle(gameMode)) {
    distance = distance + static_cast<float>(planeCommonAttrCfgData->BDBGrRangeAdd);
  }
  return distance;
}

// ---------------------------------------------------------------- records

/// Battles divide by these numbers, or wait for them to pass: one that is not above 0 would stop them.
static void SetUsable(float& field, float value, const char* name, int id) {
  // NaN fails the first test and infinity the second, so a rate of 0 that was turned into 1 / 0
  // ends here too. The field then keeps what it held, which for a new record is its default.
  if (value > 0 && std::isfinite(value)) {
    field = value;
  } else {
    Log::Error(Format("{0} of {1} would be {2}, so {3} counts.", name, id, value, field));
  }
}

// Runs one formula per attribute, all on the same wrappers. `premiumSnapshot` decides whether the
// armor boost counts; the premium table only says how much it gives.
Ref<Tarn::PlaneProperty> PropertyCfg::ConfigPlaneProperty(
    int planeId, int coatId, const Ref<EquipmentAttrWrapper>& eaWrapper, const Ref<TechnologyParaWrapper>& tpWrapper,
    const Ref<CoatAttrWrapper>& coatAttrWrapper, const PremiumSnapshot& premiumSnapshot,
    const Ref<PlaneParameterCfgData>& planeParameterCfgData, const Ref<PlaneCommonAttrCfgData>& commonAttr,
    const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData, const Ref<PremiumCfgData>& premiumCfgData) {
  auto plane = New<Tarn::PlaneProperty>();
  plane->Id = planeId;
  plane->CoatId = coatId;
  const auto parameter = planeParameterCfgData->GetPlaneParameter(planeId);
  // An unknown plane still yields a record, with both ids set and the rest at its defaults. The
  // formulas dereference the row, so none may run before this check.
  if (!parameter) return plane;
  const auto get = [&](PlaneFormula& formula) {
    return formula(planeId, parameter, tpWrapper, eaWrapper, coatAttrWrapper, commonAttr, equipmentAttrCfgData);
  };

  plane->RotateSpeed = get(GetAgility);
  plane->HP = get(GetHP);
  // `NormalSpeed` has to be settled first. The maximum and minimum are computed from the field,
  // not from the formula, so they also follow the fallback when the speed was refused.
  SetUsable(plane->NormalSpeed, get(GetSpeed), "NormalSpeed", planeId);
  SetUsable(plane->MaxSpeed, plane->NormalSpeed * commonAttr->MaxSpeedParam, "MaxSpeed", planeId);
  // With a positive `MinSpeedParam2`, faster planes can fly more slowly: parameters of 50 and
  // 10000 give 50 + 50 = 100 at a normal speed of 200, but 50 + 40 = 90 at 250.
  SetUsable(plane->MinSpeed, commonAttr->MinSpeedParam1 + commonAttr->MinSpeedParam2 / plane->NormalSpeed, "MinSpeed",
            planeId);
  plane->MaxEnergy = get(GetEnergy);
  plane->EnergyAddPerSec = get(GetEnergyAddPerSec);
  plane->MotionConsumeReduce = get(GetMotionConsumeReduce);
  plane->DamageReduce = get(GetDamageReduce);
  // The boost needs both the flag in the snapshot and a row in the table. `Affect` is an amount
  // here, added to the recovery, whereas `WithBoost` takes it as a share of the damage.
  if (const auto boost = premiumSnapshot.armor ? premiumCfgData->GetPremium(PremiumType::Armor) : nullptr) {
    plane->ArmorRecoverPerSec += boost->Affect;
  }

  plane->DFMFollowTime = get(GetDFMFollowTime);
  // No upgrade enters this angle; technologies change only the follow time and the missile angle
  // around it.
  plane->DFMFollowAngle = commonAttr->DfmTraceAnglePerSecond;
  plane->DFMMissileAngleAdd = get(GetDFMMissileAngleAdd);

  // These four have no base value from the plane. They are plain sums of bonuses, so there is
  // nothing for a share to multiply.
  plane->AntiInterference = get(GetAntiInterference);
  plane->InterferLockDistance = get(GetInterferLockDistance);
  plane->InterferMissileAngle = get(GetInterferMissileAngle);
  plane->InterferLockSpeed = get(GetInterferLockSpeed);
  return plane;
}

/// The free weapon of its kind stands in for an unknown one. None when that has no row either.
static Ref<WeaponAttr> FindWeapon(int weaponId, const Ref<WeaponAttrCfgData>& weapons) {
  if (const auto weapon = weapons->GetWeaponAttr(weaponId)) return weapon;
  // Without a row there is no type to read, so the kind has to be derived from the id itself.
  const WeaponType kind = CfgDataUtils::GetWeaponType(weaponId);
  const int freeWeapon = CfgDataCollection::Get<WeaponPriceCfgData>()->GetFreeWeapon(kind);
  Log::Error(Format("Weapon {0} has no row in weaponAttr; {1} takes its place.", weaponId, freeWeapon));
  return weapons->GetWeaponAttr(freeWeapon);
}
static float WithBoost(float damage, const PremiumSnapshot& snapshot, const Ref<PremiumCfgData>& premiums) {
  // `Affect` is a share: 100 damage and 0.2 give 120. Without the flag or the row the damage
  // passes through unchanged.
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
  // The formulas dereference both rows, so a missing one ends the method here, with the whole
  // record at its defaults, `Id` included.
  if (!weapon || !plane) return missile;
  const auto get = [&](WeaponFormula& formula) {
    return formula(plane, weapon, tpWrapper, coatAttrWrapper, planeCommonAttrCfgData);
  };
  // After a substitution this id differs from `weaponId`. Everything below must use it, or the
  // count, range and angle would belong to another weapon than the damage.
  const int id = missile->Id = weapon->Id;
  // Other weapon types leave `TargetType` at the record's default.
  if (weapon->WType == WeaponType::MissileGr) missile->TargetType = Tarn::TargetType::Ground;
  if (weapon->WType == WeaponType::Missile) missile->TargetType = Tarn::TargetType::Air;
  missile->Count = weaponProfile->GetAmount(id);

  // The boost comes last, on damage that already holds the other bonuses: (100 + 20) * 1.1 + 8 =
  // 140, which a boost of 0.5 raises to 210.
  missile->Damage = WithBoost(get(GetMissileDamage), premiumSnapshot, premiumCfgData);
  missile->MissileBurnDamage = weapon->GetAttrValueOrDefault(missileBurnDamage);
  missile->X2DamageProbability = get(GetCriticalStrike);

  // A weapon whose own range is not above 0 uses the common one. This is settled before the
  // bonuses, so they apply to either.
  const float ownRange = weapon->GetAttrValueOrDefault(missileLockRange);
  const float range = GetMissileLockDistance(ownRange > 0 ? ownRange : planeCommonAttrCfgData->MissileLockRange, plane,
                                             weapon, tpWrapper, coatAttrWrapper, planeCommonAttrCfgData);
  // The mode counts after the bonuses, so the online scale affects them too, while the addition in
  // base defense stays a flat amount. `false` marks a missile of the player.
  missile->LockDistance = ModifyMissileLockDisByGameMode(id, range, gameMode, planeCommonAttrCfgData, false);
  // The formulas give rates but the record holds durations, so a bonus on the rate shortens the
  // wait: 0.5 gives 2 seconds, and 0.625 gives 1.6. The same goes for reloading.
  SetUsable(missile->LockTime, 1 / get(GetMissileLockSpd), "LockTime", id);
  SetUsable(missile->ReloadTime, 1 / get(GetMissileReloadSpd), "ReloadTime", id);

  SetUsable(missile->Speed, weapon->GetAttrValueOrDefault(missileSpeed), "Speed", id);
  missile->SpeedUp = weapon->GetAttrValueOrDefault(missileSpeedUp);
  missile->TraceAbility = get(GetTraceAbility);
  // Looked up by id and not changed by upgrades; `TraceAbility` is the part that they raise.
  missile->MaxRotateAngle = weaponAttrCfgData->GetMissileMaxTraceAngle(id);
  missile->ColliderSize = missileColliderSizeCfgData->GetColliderSize(gameMode);
  // Missiles of NPC planes and batteries get 8 instead.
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
  // Both rows are needed by the formulas below. Without them the caller gets a record of defaults,
  // not null.
  if (!weapon || !plane) return cannon;
  const auto get = [&](WeaponFormula& formula) {
    return formula(plane, weapon, tpWrapper, coatAttrWrapper, planeCommonAttrCfgData);
  };
  const int id = cannon->Id = weapon->Id;
  cannon->Count = weaponProfile->GetAmount(id);

  cannon->Damage = WithBoost(get(GetCannonDamage), premiumSnapshot, premiumCfgData);
  cannon->CannonPierceDamage = weapon->GetAttrValueOrDefault(cannonPierceDamage);
  // The precision attribute serves as the size of the collider, so bonuses on precision enlarge
  // it.
  cannon->ColliderSize = get(GetCannonPrecision);
  // Range starts from the plane's value, so another cannon does not change it. Speed starts from
  // the weapon's.
  cannon->Distance = get(GetCannonDistance);
  SetUsable(cannon->Speed, get(GetCannonSpeed), "Speed", id);

  cannon->HotTime = get(GetHotTime);
  // The reductions are summed and can exceed 1: a base of 5 with 0.5, 0.4 and 0.3 gives 5 * -0.2 =
  // -1, which becomes 0. A cooling time of 0 is allowed, so this field does not go through
  // `SetUsable`, which would refuse it.
  cannon->ColdTime = std::max(0.f, get(GetCannonCoolingTime));
  // Shots a second become the time between two shots: 10 gives 0.1. The frequency is a common
  // setting that neither weapon nor upgrades change.
  SetUsable(cannon->SparkInterval, 1 / planeCommonAttrCfgData->CannonFrequency, "SparkInterval", id);
  return cannon;
}

/// All but the number of decoys.
static Ref<Tarn::DecoyProperty> ReadDecoy(int weaponId, const Ref<WeaponAttrCfgData>& weapons) {
  auto decoy = New<Tarn::DecoyProperty>();
  const auto weapon = FindWeapon(weaponId, weapons);
  // If not even the free decoy has a row, the record keeps its defaults, `Id` included.
  if (!weapon) return decoy;
  decoy->Id = weapon->Id;
  decoy->ColdTime = weapon->GetAttrValueOrDefault(decoyCoolingdown);
  decoy->Sustain = weapon->GetAttrValueOrDefault(decoySustain);
  decoy->Effect = weapon->GetAttrValueOrDefault(decoyEffect);
  return decoy;
}
// The first argument is ignored, as decoys take nothing from the plane or its upgrades.
Ref<Tarn::DecoyProperty> PropertyCfg::ConfigDecoyPropery(int, int weaponId,
                                                         const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
                                                         const Ref<WeaponProfile>& weaponProfile) {
  const auto decoy = ReadDecoy(weaponId, weaponAttrCfgData);
  // The amount is asked for by the id in the record, since the free decoy may have taken the place
  // of `weaponId`.
  decoy->Count = weaponProfile->GetAmount(decoy->Id);
  return decoy;
}

// ---------------------------------------------------------------- NPC planes

bool PropertyCfg::IsOrdinaryNpcPlane(int aiId) { return aiId / 100 <= 112; }
// Integer division cuts off the last two digits, so bosses are 11300 to 11499, right after the
// ordinary planes, which end at 11299.
bool PropertyCfg::IsBossNpcPlane(int aiId) { return aiId / 100 == 113 || aiId / 100 == 114; }
bool PropertyCfg::NeedFlameTraceStateNpc(int aiId) { return IsBossNpcPlane(aiId); }
// Here three digits are cut off, which gives 13000 to 14999. This range overlaps neither ordinary
// planes nor bosses.
bool PropertyCfg::IsLevelRaceNpcPlane(int aiId) { return aiId / 1000 == 13 || aiId / 1000 == 14; }
// Covers 15900 to 15999. `ScaleOf` gives these a neutral scale.
bool PropertyCfg::IsAntiWarshipEnemy(int aiId) { return aiId / 100 == 159; }

// Picks the scale by the range of the id. Bosses and other ids outside the two scaled ranges get a
// neutral one, so their row counts as it is written.
static NpcScale ScaleOf(int aiId, const AIPlaneAttr& npc, int planeId, const Ref<PlaneParameterCfgData>& planes,
                        GameMode gameMode) {
  if (PropertyCfg::IsOrdinaryNpcPlane(aiId)) {
    const auto plane = planes->GetPlaneParameter(planeId);
    // The last two digits are the level: 11207 has level 7, while 11200 has level 0 and gains
    // nothing. A plane without a row has no known nature and leaves the NPC unscaled.
    return plane ? NpcScale::OfLevel(aiId % 100, plane->Nature) : NpcScale();
  }
  if (!PropertyCfg::IsLevelRaceNpcPlane(aiId)) return {};
  // The result depends on more than the arguments: `BattleContext::LevelRaceType` must be set
  // before NPCs of level races are configured, and the week's profile decides the difficulty.
  const auto difficulty = ProfileMgr::Get<WeekInfoProfile>()->GetAiDifficult(gameMode, BattleContext::LevelRaceType);
  return difficulty ? NpcScale::OfLevelRace(npc, *difficulty) : NpcScale();
}

static Ref<AIPlaneAttr> FindNpc(int aiId, const Ref<AIPlaneAttrCfgData>& npcs) {
  auto npc = npcs->GetAIPlaneAttr(aiId);
  // Null is still returned after the log entry, so each caller has to check and hand out its
  // record of defaults.
  if (!npc) Log::Error(Format("NPC {0} is like a new plane: aiPlaneAttr has no rows.", aiId));
  return npc;
}

// Only the row and the scale count here. The NPC's coat id is stored, but no technology, equipment
// or coat bonus is applied.
Ref<Tarn::PlaneProperty> PropertyCfg::ConfigNpcPlane_PlaneProperty(
    int aiID, int planeId, const Ref<AIPlaneAttrCfgData>& aiPlaneAttrCfgData,
    const Ref<PlaneParameterCfgData>& planeParameterCfgData, GameMode gameMode) {
  auto plane = New<Tarn::PlaneProperty>();
  plane->Id = planeId;
  const auto npc = FindNpc(aiID, aiPlaneAttrCfgData);
  if (!npc) return plane;
  const NpcScale scale = ScaleOf(aiID, *npc, planeId, planeParameterCfgData, gameMode);
  plane->CoatId = npc->CoatID;
  plane->RotateSpeed = (scale.Agility + 1) * npc->GetAttrValueOrDefault(agility);
  // The share is added to 1: a `Defense` plane of level 20 has 20 * 0.05 = 1, so its HP doubles.
  plane->HP = (scale.Armor + 1) * npc->GetAttrValueOrDefault(armor);
  SetUsable(plane->NormalSpeed, scale.Speed * npc->GetAttrValueOrDefault(planeSpeed), "NormalSpeed", aiID);
  // NPCs use fixed factors, not the common speed parameters: 200 gives 400 and 120. Both start
  // from the field after `SetUsable`, so they fit a fallback speed as well.
  plane->MaxSpeed = plane->NormalSpeed * 2;
  plane->MinSpeed = plane->NormalSpeed * 0.6f;
  return plane;
}

Ref<Tarn::CannonProperty> PropertyCfg::ConfigNpcPlane_CannonProperty(
    int aiID, int planeId, const Ref<AIPlaneAttrCfgData>& aiPlaneAttrCfgData,
    const Ref<PlaneParameterCfgData>& planeParameterCfgData, const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
    GameMode gameMode) {
  auto cannon = New<Tarn::CannonProperty>();
  const auto npc = FindNpc(aiID, aiPlaneAttrCfgData);
  if (!npc) return cannon;
  const NpcScale scale = ScaleOf(aiID, *npc, planeId, planeParameterCfgData, gameMode);
  cannon->Id = npc->CannonID;
  // Added, not multiplied: an `Attack` plane of level 10 gains 10 * 0.1 = 1. For level races
  // `NpcScale` has already turned the share into an amount.
  cannon->Damage = scale.CannonDamage + npc->GetAttrValueOrDefault(cannonDamage);
  // The range is the common setting for every NPC, whatever its plane or level.
  cannon->Distance = planeCommonAttrCfgData->CannonRange;
  SetUsable(cannon->Speed, npc->GetAttrValueOrDefault(cannonSpeed), "Speed of the cannon", aiID);
  cannon->ColliderSize = npc->GetAttrValueOrDefault(cannonPrecision);
  cannon->HotTime = npc->GetAttrValueOrDefault(cannonOverheatThreshold);
  return cannon;
}

Ref<Tarn::MissileProperty> PropertyCfg::ConfigNpcPlane_MissileProperty(
    int aiID, int planeId, bool isMissileGr, const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
    const Ref<AIPlaneAttrCfgData>& aiPlaneAttrCfgData,
    const Ref<MissileColliderSizeCfgData>& missileColliderSizeCfgData,
    const Ref<PlaneParameterCfgData>& planeParameterCfgData, const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
    GameMode gameMode) {
  auto missile = New<Tarn::MissileProperty>();
  const auto npc = FindNpc(aiID, aiPlaneAttrCfgData);
  if (!npc) return missile;
  const NpcScale scale = ScaleOf(aiID, *npc, planeId, planeParameterCfgData, gameMode);
  // Only the id differs between the two kinds of missile; damage, speed and tracking come from the
  // same attributes of the NPC. The id still matters for the range by game mode and for the
  // largest angle.
  const int id = missile->Id = isMissileGr ? npc->MissileGrID : npc->MissileID;
  missile->Damage = scale.MissileDamage + npc->GetAttrValueOrDefault(missileDamage);
  SetUsable(missile->LockTime, 1 / planeCommonAttrCfgData->MissileLockSpeed, "LockTime", aiID);
  // The NPC's range is taken as its row gives it, without the fallback to a common range that
  // player missiles have.
  missile->LockDistance = ModifyMissileLockDisByGameMode(id, npc->GetAttrValueOrDefault(missileLockRange), gameMode,
                                                         planeCommonAttrCfgData, true);

  SetUsable(missile->Speed, npc->GetAttrValueOrDefault(missileSpeed), "Speed of the missile", aiID);
  // `Trace` is 1 outside level races, so only their difficulty changes the tracking. The largest
  // angle below is not scaled.
  missile->TraceAbility = scale.Trace * npc->GetAttrValueOrDefault(missileTraceAngle);
  missile->MaxRotateAngle = weaponAttrCfgData->GetMissileMaxTraceAngle(id);
  missile->ColliderSize = missileColliderSizeCfgData->GetColliderSize(gameMode);
  missile->LiveTime = 8;
  return missile;
}

Ref<Tarn::DecoyProperty> PropertyCfg::ConfigNpcPlane_DecoyProperty(int aiID,
                                                                   const Ref<AIPlaneAttrCfgData>& aiPlaneAttrCfgData,
                                                                   const Ref<WeaponAttrCfgData>& weaponAttrCfgData) {
  // This does not go through `FindNpc`, so a missing row is not logged and the free decoy is used.
  // The count stays at its default, since amounts come from the player's `WeaponProfile`.
  const auto npc = aiPlaneAttrCfgData->GetAIPlaneAttr(aiID);
  return ReadDecoy(npc ? npc->DecoyID : FreeWeapon::Decoy, weaponAttrCfgData);
}

// ---------------------------------------------------------------- units on the ground

static std::optional<AttrMap> MakeBaseUnit(int aiId, Ref<Tarn::UnitProperty>& unit,
                                           const Ref<BaseGuardBattleUnitAttrCfgData>& units) {
  // `unit` is an output: it gets a new record, whatever it held before. The attributes are
  // returned so that batteries can read their weapon from the same row.
  unit = New<Tarn::UnitProperty>();
  unit->Id = aiId;
  auto attr = units->GetAttrDic(aiId);
  if (attr) {
    unit->HP = AttrOrDefault(*attr, armor);
  } else {
    Log::Error(Format("Unit {0} has no row in baseGuardBattleUnitAttr.", aiId));
  }
  return attr;
}

void PropertyCfg::ConfigBuilding(int aiID, Ref<Tarn::UnitProperty>& unitProperty,
                                 const Ref<BaseGuardBattleUnitAttrCfgData>& baseGuardBattleUnitAttrCfgData) {
  // The returned attributes are dropped, as a building needs no more than its HP.
  MakeBaseUnit(aiID, unitProperty, baseGuardBattleUnitAttrCfgData);
}

void PropertyCfg::ConfigCannonBattery(int aiID, Ref<Tarn::UnitProperty>& unitProperty,
                                      Ref<Tarn::CannonProperty>& cannonProperty,
                                      const Ref<BaseGuardBattleUnitAttrCfgData>& baseGuardBattleUnitAttrCfgData) {
  const auto attr = MakeBaseUnit(aiID, unitProperty, baseGuardBattleUnitAttrCfgData);
  // The cannon is made before the check on the row, so the caller gets one with an id and a speed
  // even when the attributes are missing.
  cannonProperty = New<Tarn::CannonProperty>();
  cannonProperty->Id = FreeWeapon::Cannon;
  cannonProperty->Speed = 800;
  if (!attr) return;
  cannonProperty->Damage = AttrOrDefault(*attr, cannonDamage);
  cannonProperty->Distance = AttrOrDefault(*attr, cannonRange);
  // The frequency is the battery's own, unlike that of player cannons: 5 gives an interval of 0.2.
  SetUsable(cannonProperty->SparkInterval, 1 / AttrOrDefault(*attr, cannonFrequency), "SparkInterval", aiID);
  cannonProperty->ColdTime = AttrOrDefault(*attr, cannonCoolingTime);
  cannonProperty->HotTime = AttrOrDefault(*attr, cannonOverheatThreshold);
  cannonProperty->ColliderSize = AttrOrDefault(*attr, cannonPrecision);
}

/// What the missiles of all batteries have in common.
static Ref<Tarn::MissileProperty> MakeBatteryMissile(int id, const Ref<PlaneCommonAttrCfgData>& common) {
  auto missile = New<Tarn::MissileProperty>();
  missile->Id = id;
  missile->LiveTime = 8;
  // Speed and lock time come from the common settings, so the row of a battery cannot change them.
  SetUsable(missile->Speed, common->MissileSpeed, "Speed", id);
  SetUsable(missile->LockTime, 1 / common->MissileLockSpeed, "LockTime", id);
  return missile;
}

void PropertyCfg::ConfigMissileBattery(int aiID, Ref<Tarn::UnitProperty>& unitProperty,
                                       Ref<Tarn::MissileProperty>& missileProperty,
                                       const Ref<BaseGuardBattleUnitAttrCfgData>& baseGuardBattleUnitAttrCfgData,
                                       const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData) {
  const auto attr = MakeBaseUnit(aiID, unitProperty, baseGuardBattleUnitAttrCfgData);
  missileProperty = MakeBatteryMissile(FreeWeapon::Missile, planeCommonAttrCfgData);
  // A fixed size, whereas warship batteries take theirs by game mode.
  missileProperty->ColliderSize = 10;
  if (!attr) return;
  missileProperty->Damage = AttrOrDefault(*attr, missileDamage);
  missileProperty->TraceAbility = AttrOrDefault(*attr, missileTraceAngle);
  missileProperty->ReloadTime = AttrOrDefault(*attr, reloadMissileTime);  // seconds here, not missiles a second
  missileProperty->LockDistance = AttrOrDefault(*attr, missileLockRange);
  // Read from the unit's own row, not from the weapon table by missile id as for planes and
  // warships.
  missileProperty->MaxRotateAngle = AttrOrDefault(*attr, maxTraceAngle);
}

/// `battery` is none for a level that the table does not have.
static void MakeShipUnit(Ref<Tarn::UnitProperty>& unit, int level, const auto& battery) {
  // `battery` is `auto` so that rows of cannon and missile batteries both fit; all it needs is a
  // test for null and an `Hp`. The unit's `Id` is left at its default.
  unit = New<Tarn::UnitProperty>();
  if (battery) {
    unit->HP = static_cast<float>(battery->Hp);
  } else {
    Log::Error(Format("Batteries of level {0} have no row in labWeaponAttr.", level));
  }
}

void PropertyCfg::ConfigWarshipCannonBattery(int unitLevel, Ref<Tarn::UnitProperty>& unitProperty,
                                             Ref<Tarn::CannonProperty>& cannonProperty) {
  const auto battery = CfgDataCollection::Get<LabWeaponAttrCfgData>()->GetCannonBattery(unitLevel);
  MakeShipUnit(unitProperty, unitLevel, battery);
  cannonProperty = New<Tarn::CannonProperty>();
  cannonProperty->ColliderSize = 20;
  // This speed is a setting for all levels, so it is set before the row is checked. The level is
  // passed only to name the battery in the log.
  SetUsable(cannonProperty->Speed, CfgDataCollection::Get<AppCfgData>()->CannonBatteryBulletSpeed,
            "CannonBatteryBulletSpeed", unitLevel);
  if (!battery) return;
  cannonProperty->Id = battery->CannonId;
  cannonProperty->Damage = battery->Damage;
  cannonProperty->Distance = battery->Range;
  // Without the cast, a `Frequency` held as an integer of 5 would give 1 / 5 = 0, which
  // `SetUsable` refuses, instead of 0.2.
  SetUsable(cannonProperty->SparkInterval, 1 / static_cast<float>(battery->Frequency), "SparkInterval", unitLevel);
  // The row has a span but the record a single time, so the middle counts: 2 and 5 give 3.5.
  cannonProperty->ColdTime = (battery->MinInterval + battery->MaxInterval) * 0.5f;
  cannonProperty->HotTime = battery->Duration;
}

void PropertyCfg::ConfigWarshipMissileBattery(int unitLevel, Ref<Tarn::UnitProperty>& unitProperty,
                                              Ref<Tarn::MissileProperty>& missileProperty,
                                              const Ref<MissileColliderSizeCfgData>& missileColliderSizeCfgData,
                                              const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
                                              const Ref<WeaponAttrCfgData>& weaponAttrCfgData, GameMode gameMode) {
  const auto battery = CfgDataCollection::Get<LabWeaponAttrCfgData>()->GetMissileBattery(unitLevel);
  MakeShipUnit(unitProperty, unitLevel, battery);
  // Without a row the missile gets id 0, but still the common speed, lock time and life.
  missileProperty = MakeBatteryMissile(battery ? battery->MissileId : 0, planeCommonAttrCfgData);
  missileProperty->ColliderSize = missileColliderSizeCfgData->GetColliderSize(gameMode);
  if (!battery) return;
  missileProperty->Damage = battery->Damage;
  missileProperty->TraceAbility = battery->TraceAngle;
  // Again the middle of the span. The row holds times, not rates, so nothing is inverted as it is
  // for player missiles.
  missileProperty->ReloadTime = (battery->MinInterval + battery->MaxInterval) * 0.5f;
  missileProperty->LockDistance = battery->Range;
  // The angle belongs to the missile that the row names, so it can be looked up only after the
  // check above.
  missileProperty->MaxRotateAngle = weaponAttrCfgData->GetMissileMaxTraceAngle(battery->MissileId);
}
