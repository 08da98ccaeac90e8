#include "battle/units/stats/MatchFactorCalc.h"

#include "battle/units/stats/PropertyCfg.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/refits/CoatAttrCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/EquipmentAttrCfgData.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/TechAttrCfgData.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "engine/text/Text.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "server/player/ProfileMgr.h"

// ---------------------------------------------------------------- one plane

namespace {

struct RatedPlane {
  int Id;
  const Ref<PlaneParameter>& Parameter;
  const Ref<TechnologyParaWrapper>& Technologies;
  const Ref<EquipmentAttrWrapper>& Equipment;
  const Ref<CoatAttrWrapper>& Coat;
  const Ref<PlaneCommonAttrCfgData>& Common;
  const Ref<EquipmentAttrCfgData>& EquipmentAttr;
  bool Duel;

  float Get(PropertyCfg::PlaneFormula& formula) const {
    return formula(Id, Parameter, Technologies, Equipment, Coat, Common, EquipmentAttr);
  }
  float Get(PropertyCfg::WeaponFormula& formula, const Ref<WeaponAttr>& weapon) const {
    return formula(Parameter, weapon, Technologies, Coat, Common);
  }
};

}  // namespace

/// A factor that is 1 at `normal`, and grows by 1 with each `range` above that.
static float Part(float value, float normal, float range) { return 1 + (value - normal) / range; }

static float MissileFactor(const RatedPlane& plane, const Ref<WeaponAttr>& weapon) {
  const float damage = 2 * plane.Get(PropertyCfg::GetMissileDamage, weapon);
  const float reload = plane.Get(PropertyCfg::GetMissileReloadSpd, weapon);
  const float lockSpeed = plane.Get(PropertyCfg::GetMissileLockSpd, weapon);
  const float lockDistance = PropertyCfg::GetMissileLockDistance(plane.Common->MissileLockRange, plane.Parameter,
                                                                 weapon, plane.Technologies, plane.Coat, plane.Common);
  const float trace = plane.Get(PropertyCfg::GetTraceAbility, weapon);
  const float followTime = plane.Get(PropertyCfg::GetDFMFollowTime);
  const float angle = plane.Get(PropertyCfg::GetDFMMissileAngleAdd);
  const float critical = plane.Get(PropertyCfg::GetCriticalStrike, weapon);
  return plane.Duel
             ? damage * Part(reload, 0.25f, 1.5f) * Part(lockSpeed, 0.85f, 2.3f) * Part(lockDistance, 2500, 25000) *
                   Part(trace, 25, 60) * Part(followTime, 8, 40) * Part(angle, 2.5f, 7.5f) * Part(critical, 0.05f, 3)
             : damage * Part(reload, 0.25f, 0.5f) * Part(lockSpeed, 0.85f, 6.9f) * Part(lockDistance, 2500, 6250) *
                   Part(trace, 25, 48) * Part(followTime, 8, 80) * Part(angle, 2.5f, 15) * Part(critical, 0.05f, 6);
}

static float CannonFactor(const RatedPlane& plane, const Ref<WeaponAttr>& weapon) {
  return 26 * plane.Get(PropertyCfg::GetCannonDamage, weapon) *
         Part(plane.Get(PropertyCfg::GetCannonPrecision, weapon), 35, plane.Duel ? 20 : 25) *
         Part(plane.Get(PropertyCfg::GetHotTime, weapon), 3, 10) *
         Part(plane.Get(PropertyCfg::GetCannonDistance, weapon), 1500, plane.Duel ? 3000 : 1000) *
         (1 + (3 - plane.Get(PropertyCfg::GetCannonCoolingTime, weapon)) / 30) *
         Part(plane.Get(PropertyCfg::GetDFMFollowTime), 8, 80) *
         Part(plane.Get(PropertyCfg::GetCannonSpeed, weapon), 2000, 4000);
}

static float AgilityFactor(const RatedPlane& plane) {
  const float agility = plane.Get(PropertyCfg::GetAgility);
  const float turns = (agility - 26) / 10;
  return (plane.Duel ? turns * turns : (agility - 32) * 0.25f) * Part(plane.Get(PropertyCfg::GetSpeed), 120, 360) *
         Part(plane.Get(PropertyCfg::GetEnergy), 72, 800) * Part(plane.Get(PropertyCfg::GetEnergyAddPerSec), 4, 10) *
         Part(plane.Get(PropertyCfg::GetMotionConsumeReduce), 0, 50);
}

static float ArmorFactor(const RatedPlane& plane) {
  const float hp = plane.Get(PropertyCfg::GetHP);
  const float reduce = plane.Get(PropertyCfg::GetDamageReduce);
  const float distance = plane.Get(PropertyCfg::GetInterferLockDistance);
  const float angle = plane.Get(PropertyCfg::GetInterferMissileAngle);
  const float speed = plane.Get(PropertyCfg::GetInterferLockSpeed);
  const float anti = plane.Get(PropertyCfg::GetAntiInterference);
  return plane.Duel
             ? (1 + 0.8f * anti) * (1 + speed / 0.75f) * (1 + 1.6f * angle) * (1 + distance) *
                   (100 + 0.75f * (hp - 100)) * Part(reduce, 5, 50)
             : (1 + anti) * (1 + speed / 1.5f) * (1 + 1.6f * angle) * (1 + 2 * distance) * hp * Part(reduce, 5, 25);
}

float MatchFactorCalc::CombatPower(int planeId, const Ref<TechnologyParaWrapper>& tpWrapper,
                                   const Ref<EquipmentAttrWrapper>& eaWrapper,
                                   const Ref<CoatAttrWrapper>& coatAttrWrapper, GameMode gameMode,
                                   const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
                                   const Ref<PlaneParameterCfgData>& planeParameterCfgData,
                                   const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
                                   const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData) {
  const auto& prices = CfgDataCollection::Get<WeaponPriceCfgData>();
  const auto missile = weaponAttrCfgData->GetWeaponAttr(prices->GetFreeWeapon(WeaponType::Missile));
  const auto cannon = weaponAttrCfgData->GetWeaponAttr(prices->GetFreeWeapon(WeaponType::Cannon));
  const auto parameter = planeParameterCfgData->GetPlaneParameter(planeId);
  if (!parameter || !missile || !cannon) {
    Log::Error(Format("Plane {0} has no strength: it or the free weapons have no numbers.", planeId));
    return 0;
  }
  const RatedPlane plane{planeId,
                         parameter,
                         tpWrapper,
                         eaWrapper,
                         coatAttrWrapper,
                         planeCommonAttrCfgData,
                         equipmentAttrCfgData,
                         gameMode == GameMode::REALTIME_VER_1V1};
  const float m = MissileFactor(plane, missile);
  const float c = CannonFactor(plane, cannon);
  const float weapons = plane.Duel ? 0.6f * std::max(m, c) + 0.4f * std::min(m, c) : 0.7f * m + 0.3f * c;
  // Clumsy planes have a factor below 0, which has no root.
  return 120 * std::pow(std::max(0.f, AgilityFactor(plane) * ArmorFactor(plane) * weapons), 0.3f);
}

// ---------------------------------------------------------------- the player

float MatchFactorCalc::GetDisplayCombatPower(int planeId, int coatId) {
  const auto equipment = New<EquipmentAttrWrapper>(ProfileMgr::Get<EquipmentProfile>()->GetEquipmentRecordDic());
  const auto technologies = New<TechnologyParaWrapper>(ProfileMgr::Get<TechnologyProfile>()->GetTechRecordDic(planeId),
                                                       CfgDataCollection::Get<TechAttrCfgData>());
  const auto coat = New<CoatAttrWrapper>(coatId ? coatId : ProfileMgr::Get<CoatProfile>()->GetActiveCoat(planeId),
                                         CfgDataCollection::Get<CoatAttrCfgData>());
  const auto power = [&](GameMode mode) {
    return CombatPower(planeId, technologies, equipment, coat, mode, CfgDataCollection::Get<WeaponAttrCfgData>(),
                       CfgDataCollection::Get<PlaneParameterCfgData>(),
                       CfgDataCollection::Get<PlaneCommonAttrCfgData>(),
                       CfgDataCollection::Get<EquipmentAttrCfgData>());
  };
  return std::trunc((power(GameMode::REALTIME_VER_1V1) + power(GameMode::REALTIME_VER_2V2)) * 0.5f);
}

float MatchFactorCalc::GetMatchFactor(const std::vector<int>& planeIds, const std::vector<int>& coatIds, int medal,
                                      GameMode gameMode) {
  return GetMatchFactor(
      planeIds, coatIds, medal, gameMode, ProfileMgr::Get<EquipmentProfile>(), ProfileMgr::Get<TechnologyProfile>(),
      CfgDataCollection::Get<WeaponAttrCfgData>(), CfgDataCollection::Get<PlaneParameterCfgData>(),
      CfgDataCollection::Get<PlaneCommonAttrCfgData>(), CfgDataCollection::Get<EquipmentAttrCfgData>(),
      CfgDataCollection::Get<CoatAttrCfgData>(), CfgDataCollection::Get<TechAttrCfgData>());
}
float MatchFactorCalc::GetMatchFactor(
    const std::vector<int>& planeIds, const std::vector<int>& coatIds, int medal, GameMode gameMode,
    const Ref<EquipmentProfile>& equipmentProfile, const Ref<TechnologyProfile>& technologyProfile,
    const Ref<WeaponAttrCfgData>& weaponAttrCfgData, const Ref<PlaneParameterCfgData>& planeParameterCfgData,
    const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData, const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData,
    const Ref<CoatAttrCfgData>& coatAttrCfgData, const Ref<TechAttrCfgData>& techAttrCfgData) {
  if (planeIds.empty()) return 0;
  const auto equipment = New<EquipmentAttrWrapper>(equipmentProfile->GetEquipmentRecordDic());
  float sum = 0;
  int count = 0;
  for (size_t i = 0; i < planeIds.size(); i++) {
    const int plane = planeIds[i], coat = coatIds.at(i);
    if (!plane || !coat) continue;
    sum += CombatPower(plane, New<TechnologyParaWrapper>(technologyProfile->GetTechRecordDic(plane), techAttrCfgData),
                       equipment, New<CoatAttrWrapper>(coat, coatAttrCfgData), gameMode, weaponAttrCfgData,
                       planeParameterCfgData, planeCommonAttrCfgData, equipmentAttrCfgData);
    count++;
  }
  if (!count) return 0;
  const float bonus = std::pow(std::min(static_cast<float>(std::max(medal, 0)) / 12000, 1.f), 0.7f);
  return std::clamp(sum / static_cast<float>(count) * (1 + bonus), 1500.f, 16500.f);
}
