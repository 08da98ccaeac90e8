#include "activities/data/PremiumCfgData.h"
#include "battle/flow/GameMode.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/refits/CoatAttrCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/EquipmentAttrCfgData.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/TechAttrCfgData.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "config/stats/PropertyCfg.h"
#include "config/weapons/MissileColliderSizeCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "profiles/PremiumSnapshot.h"
#include "profiles/WeaponProfile.h"
#include "tests/Heard.h"
#include "tests/config/ConfigFolder.h"

template <class T>
static Ref<T> Table(const std::string& text) {
  auto table = New<T>();
  table->LoadConfig(text);
  return table;
}

namespace {
/// Plane 101 has nothing of its own. Plane 201 differs in everything, and each bonus has a value of its own: also
/// where it must not count. All are exact in binary, so the results are, too.
struct Hangar {
  Ref<PlaneCommonAttrCfgData> common = Table<PlaneCommonAttrCfgData>(R"({
      "Agility": 40, "Armor": 100, "PlaneSpeed": 200, "AgilityAddSpeedParam": 5, "MaxSpeedParam": 1.5,
      "MinSpeedParam1": 60, "MinSpeedParam2": 7350, "EnergyRegeneration": 4, "ReducedDamage": 8, "DfmMaxTraceTime": 8,
      "DfmTraceAnglePerSecond": 60, "DfmMissileAngleAdd": 2, "MissileLockSpeed": 0.5, "MissileLockRange": 2000,
      "PvpMissileLockDisScale": 0.5, "BDBGrRangeAdd": 500, "ReloadMissileTime": 0.25, "CriticalStrike": 50,
      "CannonRange": 1500, "CannonFrequency": 8, "CannonCoolingTime": 3})");
  Ref<PlaneParameterCfgData> planes = Table<PlaneParameterCfgData>(R"({"101": {}, "201": {
      "agility": 2, "armor": 20, "planeSpeed": 0.25, "energyRegeneration": 0.5, "reducedDamage": 0.25,
      "dfmMaxTraceTime": 0.125, "totalEnergy": 0.5, "motionConsumption": 9,
      "missileDamage": 10, "missileTraceAngle": 0.25, "missileLockRange": 0.25, "missileLockSpeed": 0.5,
      "reloadMissileTime": 0.25, "criticalStrike": 0.125,
      "cannonDamage": 1, "cannonPrecision": 0.25, "cannonOverheatThreshold": 0.25, "cannonCoolingTime": 0.25,
      "cannonRange": 0.25, "cannonSpeed": 9}})");
  Ref<TechAttrCfgData> technologies = Table<TechAttrCfgData>(R"({"7": {
      "1": {"1": 0.25}, "2": {"1": 9}, "4": {"1": 0.125}, "6": {"1": 9}, "7": {"1": 0.5}, "9": {"1": 0.25},
      "3": {"1": 0.25}, "8": {"1": 3}, "59": {"1": 0.5},
      "201": {"1": 9}, "202": {"1": 0.5}, "203": {"1": 0.25}, "204": {"1": 0.25},
      "51": {"1": 0.5}, "55": {"1": 0.25}, "54": {"1": 0.125}, "53": {"1": 0.25}, "56": {"1": 0.5}, "5": {"1": 0.25},
      "101": {"1": 0.5}, "102": {"1": 0.25}, "103": {"1": 0.5}, "104": {"1": 0.5}, "105": {"1": 9}, "106": {"1": 9}}})");
  Ref<EquipmentAttrCfgData> equipment = Table<EquipmentAttrCfgData>(R"({"20100":
      "1:0.5,2:3,3:5,4:0.25,6:0.25,7:0.125,8:9,9:9,201:0.25,202:0.125,203:0.625,204:9"})");
  Ref<CoatAttrCfgData> coats = Table<CoatAttrCfgData>(R"({"20101":
      "1:30,2:1,3:7,4:0.125,6:0.25,7:0.125,8:2,9:9,201:0.5,202:0.25,203:0.125,204:0.5,51:6,55:0.5,54:0.125,53:0.25,56:0.25,5:0.5,101:0.5,102:9,103:0.125,104:9,105:0.5,106:0.5"})");
  Ref<PremiumCfgData> premiums =
      Table<PremiumCfgData>(R"({"3": {"type": "Attack", "affect": 0.5}, "4": {"type": "4", "affect": 2}})");
  Ref<WeaponAttrCfgData> weapons = Table<WeaponAttrCfgData>(R"({
      "11": {"51": 40, "52": 450, "55": 20, "57": 5, "58": 70, "60": 180}, "21": {"101": 2, "102": 2000, "105": 32, "106": 4, "107": 1},
      "33": {"51": 50, "52": 400, "54": 1000}, "41": {"151": 20, "153": 12}})");
  const EquipmentRecords records = {{"201@2", {1, 0}}};

  Ref<Tarn::PlaneProperty> Plane(int id, bool boosted) const {
    return PropertyCfg::ConfigPlaneProperty(id, 5, New<EquipmentAttrWrapper>(records), Technologies(id), Coat(id),
                                            {.armor = boosted}, planes, common, equipment, premiums);
  }
  Ref<Tarn::MissileProperty> Missile(int plane, int id, GameMode mode, bool boosted = false) const {
    return PropertyCfg::ConfigMissileProperty(plane, id, Technologies(plane), Coat(plane), {.attack = boosted}, weapons,
                                              planes, common, premiums, New<MissileColliderSizeCfgData>(),
                                              New<WeaponProfile>(), mode);
  }
  Ref<Tarn::CannonProperty> Cannon(int plane, int id, bool boosted = false) const {
    return PropertyCfg::ConfigCannonProperty(plane, id, Technologies(plane), Coat(plane), {.attack = boosted}, weapons,
                                             planes, common, premiums, New<WeaponProfile>());
  }

  Ref<TechnologyParaWrapper> Technologies(int plane) const {
    return plane == 201 ? New<TechnologyParaWrapper>(std::map<int, int>{{7, 1}}, technologies) : nullptr;
  }
  Ref<CoatAttrWrapper> Coat(int plane) const { return New<CoatAttrWrapper>(plane == 201 ? 20101 : 0, coats); }
};
}  // namespace

TEST_CASE("planes fly with their own numbers, and with what was made of them") {
  const Hangar hangar;
  const auto plain = hangar.Plane(101, false), refitted = hangar.Plane(201, true);
  using Tarn::PlaneProperty;
  const std::tuple<float PlaneProperty::*, float, float> cases[] = {
      {&PlaneProperty::RotateSpeed, 40, 42 + 3 + 1},     {&PlaneProperty::HP, 100, 120 * 1.75f + 30},
      {&PlaneProperty::NormalSpeed, 200, 210 * 1.75f},   {&PlaneProperty::MaxSpeed, 300, 551.25f},
      {&PlaneProperty::MinSpeed, 60 + 36.75f, 60 + 20},  {&PlaneProperty::EnergyAddPerSec, 4, 4 * 2},
      {&PlaneProperty::ArmorRecoverPerSec, 0, 2},        {&PlaneProperty::DamageReduce, 8, 8 * 2},
      {&PlaneProperty::DFMFollowTime, 8, 8 * 1.375f},    {&PlaneProperty::DFMFollowAngle, 60, 60},
      {&PlaneProperty::DFMMissileAngleAdd, 2, 2 * 1.5f}, {&PlaneProperty::MaxEnergy, 80, 84 * 1.75f + 5 + 7},
      {&PlaneProperty::MotionConsumeReduce, 0, 3 + 2},   {&PlaneProperty::AntiInterference, 0, 0.75f},
      {&PlaneProperty::InterferLockDistance, 0, 0.875f}, {&PlaneProperty::InterferMissileAngle, 0, 1},
      {&PlaneProperty::InterferLockSpeed, 0, 0.75f},
  };
  for (const auto& [field, plainValue, refittedValue] : cases) {
    CAPTURE(plainValue);
    CHECK((*plain).*field == plainValue);
    CHECK((*refitted).*field == refittedValue);
  }
  CHECK(refitted->Id == 201);
  CHECK(refitted->CoatId == 5);
}

TEST_CASE("weapons shoot with their own numbers, and with what was made of the plane") {
  const Hangar hangar;
  using Tarn::MissileProperty, Tarn::CannonProperty;
  const auto missile = hangar.Missile(101, 11, GameMode::DUEL);
  const auto better = hangar.Missile(201, 11, GameMode::DUEL, true);
  const std::tuple<float MissileProperty::*, float, float> missiles[] = {
      {&MissileProperty::Damage, 40, (50 * 1.5f + 6) * 1.5f},
      {&MissileProperty::TraceAbility, 20, 20 * 2},
      {&MissileProperty::LockDistance, 2000, 2000 * 1.5f},
      {&MissileProperty::LockTime, 2, 1},
      {&MissileProperty::ReloadTime, 4, 2},
      {&MissileProperty::X2DamageProbability, 0.5f, 0.51f + 0.875f},
      {&MissileProperty::MissileBurnDamage, 5, 5},
      {&MissileProperty::Speed, 450, 450},
      {&MissileProperty::SpeedUp, 180, 180},
      {&MissileProperty::MaxRotateAngle, 70, 70},
  };
  for (const auto& [field, plain, refitted] : missiles) {
    CHECK((*missile).*field == plain);
    CHECK((*better).*field == refitted);
  }
  CHECK(missile->TargetType == Tarn::TargetType::Air);
  CHECK(hangar.Missile(101, 33, GameMode::DUEL)->TargetType == Tarn::TargetType::Ground);

  const auto cannon = hangar.Cannon(101, 21), betterCannon = hangar.Cannon(201, 21, true);
  const std::tuple<float CannonProperty::*, float, float> cannons[] = {
      {&CannonProperty::Damage, 2, (3 * 1.5f + 0.5f) * 1.5f},
      {&CannonProperty::ColliderSize, 32, 32 * 1.75f},
      {&CannonProperty::HotTime, 4, 4 * 1.75f},
      {&CannonProperty::ColdTime, 3, 3 * 0.125f},
      {&CannonProperty::Distance, 1500, 1500 * 1.75f},
      {&CannonProperty::Speed, 2000, 2000 * 1.25f},
      {&CannonProperty::SparkInterval, 0.125f, 0.125f},
      {&CannonProperty::CannonPierceDamage, 1, 1},
  };
  for (const auto& [field, plain, refitted] : cannons) {
    CHECK((*cannon).*field == plain);
    CHECK((*betterCannon).*field == refitted);
  }
}

TEST_CASE("missiles see less far online, and farther at a base") {
  const Hangar hangar;
  const std::tuple<int, GameMode, bool, float> cases[] = {
      {11, GameMode::REALTIME_VER_1V1, false, 500},  {11, GameMode::REALTIME_VER_1V1, true, 1000},
      {11, GameMode::SURVIVAL, false, 1000},         {30, GameMode::REALTIME_ACT_BDB, false, 1000},
      {31, GameMode::REALTIME_ACT_BDB, false, 1500}, {31, GameMode::Demo_BDB, true, 1500},
      {31, GameMode::REALTIME_VER_1V1, false, 1000},
  };
  for (const auto& [id, mode, isNpc, distance] : cases) {
    CHECK(PropertyCfg::ModifyMissileLockDisByGameMode(id, 1000, mode, hangar.common, isNpc) == distance);
  }
  CHECK(hangar.Missile(101, 33, GameMode::REALTIME_ACT_BDB)->LockDistance == 1500);
}

TEST_CASE("a battle can be fought whatever the tables lack") {
  const ConfigFolder content{};
  Hangar hangar;
  Heard heard;
  CHECK(hangar.Missile(101, 12, GameMode::DUEL)->Id == 11);  // the free one
  CHECK(heard.Texts[0] == "Weapon 12 has no row in weaponAttr; 11 takes its place.");
  hangar.common = Table<PlaneCommonAttrCfgData>(R"({"CannonCoolingTime": -1})");
  const auto plane = hangar.Plane(101, false);
  heard.Texts.clear();
  CHECK(plane->NormalSpeed == 200);
  CHECK(plane->MaxSpeed == 280);
  CHECK(plane->MinSpeed == 180);
  CHECK(hangar.Missile(101, 33, GameMode::DUEL)->LockTime == 0);
  CHECK(heard.Texts[0] == "LockTime of 33 would be Infinity, so 0 counts.");
  CHECK(hangar.Cannon(101, 21)->SparkInterval == 0.1f);
  CHECK(hangar.Cannon(101, 21)->ColdTime == 0);
  hangar.planes = New<PlaneParameterCfgData>();
  CHECK(hangar.Plane(101, false)->HP == 100);

  const auto decoy = PropertyCfg::ConfigDecoyPropery(101, 41, hangar.weapons, New<WeaponProfile>());
  CHECK(decoy->Id == 41);
  CHECK(decoy->Effect == 20);
  CHECK(decoy->ColdTime == 12);
  CHECK(decoy->Sustain == 0);
}
