#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/stats/MatchFactorCalc.h"
#include "battle/units/stats/NpcScale.h"
#include "battle/units/stats/PropertyCfg.h"
#include "config/bases/BaseGuardBattleUnitAttrCfgData.h"
#include "config/economy/PremiumCfgData.h"
#include "config/modes/GameMode.h"
#include "config/online/MatchAreaCfgData.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/races/LevelRaceDiff.h"
#include "config/refits/CoatAttrCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/EquipmentAttrCfgData.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/TechAttrCfgData.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "config/weapons/MissileColliderSizeCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "profiles/planes/WeaponProfile.h"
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
      "CannonRange": 1500, "CannonFrequency": 8, "CannonCoolingTime": 3, "MissileSpeed": 600})");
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

// ---------------------------------------------------------------- NPCs

TEST_CASE("the id of an NPC says what it is") {
  const std::tuple<bool (*)(int), std::vector<int>, std::vector<int>> kinds[] = {
      {PropertyCfg::IsOrdinaryNpcPlane, {-5, 11299}, {11300, 13000}},
      {PropertyCfg::IsBossNpcPlane, {11300, 11499}, {11299, 11500}},
      {PropertyCfg::NeedFlameTraceStateNpc, {11300, 11499}, {11299, 11500}},
      {PropertyCfg::IsLevelRaceNpcPlane, {13000, 14999}, {12999, 15000}},
      {PropertyCfg::IsAntiWarshipEnemy, {15900, 15999}, {15899, 16000}},
  };
  for (const auto& [isKind, members, others] : kinds) {
    for (const int id : members) CHECK(isKind(id));
    for (const int id : others) CHECK(!isKind(id));
  }
}

TEST_CASE("NPCs gain with their level in what their plane is good at") {
  const Hangar hangar;
  const auto npcs = Table<AIPlaneAttrCfgData>(R"({
      "-1": "plane,missile,missileGr,cannon,decoy,coat,new,#agility,#armor,#planeSpeed,#missileDamage,#missileSpeed,#missileLockRange,#missileTraceAngle,#cannonDamage,#cannonSpeed,#cannonPrecision",
      "10537": "101|102,11,33,21,41,10100,x,50,100,200,30,450,1000,20,2,2000,25"})");
  const auto planes = Table<PlaneParameterCfgData>(
      R"({"1": {"nat": "Defense"}, "2": {"nat": "Agility"}, "3": {"nat": "Attack"}, "4": {"nat": "Blance"}})");
  const std::tuple<int, int, float, float, float, float> cases[] = {
      {10537, 1, 50, 285, 30, 2}, {10537, 2, 87, 100, 30, 2}, {10537, 3, 50, 100, 57.75f, 5.7f},
      {10537, 4, 50, 100, 30, 2}, {11337, 3, 50, 100, 30, 2}, {11637, 1, 50, 100, 30, 2},
  };
  for (const auto& [id, plane, rotateSpeed, hp, missileDamage, cannonDamage] : cases) {
    const auto body = PropertyCfg::ConfigNpcPlane_PlaneProperty(id, plane, npcs, planes, GameMode::DUEL);
    CHECK(body->RotateSpeed == rotateSpeed);
    CHECK(body->HP == hp);
    CHECK(body->MaxSpeed == 400);
    CHECK(body->MinSpeed == 200 * 0.6f);
    CHECK(PropertyCfg::ConfigNpcPlane_CannonProperty(id, plane, npcs, planes, hangar.common, GameMode::DUEL)->Damage ==
          cannonDamage);
    const auto missile = PropertyCfg::ConfigNpcPlane_MissileProperty(id, plane, true, hangar.weapons, npcs,
                                                                     New<MissileColliderSizeCfgData>(), planes,
                                                                     hangar.common, GameMode::REALTIME_ACT_BDB);
    CHECK(missile->Damage == missileDamage);
    CHECK(missile->LockDistance == 1500);
    CHECK(missile->Id == 33);
  }
  const auto decoy = [&](const Ref<AIPlaneAttrCfgData>& table) {
    return PropertyCfg::ConfigNpcPlane_DecoyProperty(10537, table, hangar.weapons)->Id;
  };
  CHECK(decoy(npcs) == 41);
  CHECK(decoy(New<AIPlaneAttrCfgData>()) == 41);

  const LevelRaceDiff difficulty({{ParameterType::planeSpeed, 0.5f}, {ParameterType::cannonDamage, 0.25f}});
  const NpcScale scale = NpcScale::OfLevelRace(*npcs->GetAIPlaneAttr(10537), difficulty);
  CHECK(scale.Speed == 1.5f);
  CHECK(scale.Trace == 1);
  CHECK(scale.Armor == 0);
  CHECK(scale.CannonDamage == 0.5f);
}

TEST_CASE("batteries on the ground and on ships shoot by their own tables") {
  const ConfigFolder content{{"configfile/labWeaponAttr.xml", R"(<r>
      <cannon><c lev="1" mdl="21" hp="50" dmg="1" rng="1500" dur="3" frq="8" mItv="2" xItv="4"/></cannon>
      <missile><m lev="1" mdl="11" hp="60" dmg="20" rng="2000" ta="25" mItv="5" xItv="8"/></missile>
      <warship><w name="FF" cannon="2" missile="1"/></warship></r>)"}};
  const Hangar hangar;
  const auto units = Table<BaseGuardBattleUnitAttrCfgData>(
      R"({"7": {"1": 300, "101": 4, "103": 2, "104": 1200, "108": 4, "51": 9, "56": 5}})");
  Ref<Tarn::UnitProperty> unit;
  Ref<Tarn::CannonProperty> cannon;
  Ref<Tarn::MissileProperty> missile;

  PropertyCfg::ConfigCannonBattery(7, unit, cannon, units);
  CHECK(unit->Id == 7);
  CHECK(unit->HP == 300);
  CHECK(cannon->SparkInterval == 0.25f);
  CHECK(cannon->Speed == 800);
  PropertyCfg::ConfigMissileBattery(7, unit, missile, units, hangar.common);
  CHECK(missile->ReloadTime == 5);
  CHECK(missile->Speed == 600);
  CHECK(missile->LockTime == 2);

  PropertyCfg::ConfigWarshipCannonBattery(1, unit, cannon);
  CHECK(unit->HP == 50);
  CHECK(cannon->ColdTime == 3);
  CHECK(cannon->SparkInterval == 0.125f);
  PropertyCfg::ConfigWarshipMissileBattery(1, unit, missile, New<MissileColliderSizeCfgData>(), hangar.common,
                                           hangar.weapons, GameMode::LABS_NAVAL_BATTLE);
  CHECK(unit->HP == 60);
  CHECK(missile->ReloadTime == 6.5f);
  CHECK(missile->MaxRotateAngle == 70);

  const Heard heard;
  PropertyCfg::ConfigBuilding(8, unit, units);
  CHECK(unit->HP == 100);
  PropertyCfg::ConfigWarshipCannonBattery(9, unit, cannon);
  CHECK(cannon->Damage == 2);
  CHECK(heard.Texts[0] == "Unit 8 has no row in baseGuardBattleUnitAttr.");
}

// ---------------------------------------------------------------- strength

namespace {
/// A plane whose every factor is 1, but for missiles (50), cannons (52) and armour (100).
struct Neutral {
  Ref<PlaneCommonAttrCfgData> common = Table<PlaneCommonAttrCfgData>(R"({
      "Agility": 36, "Armor": 100, "PlaneSpeed": 120, "EnergyRegeneration": 4, "ReducedDamage": 5, "DfmMaxTraceTime": 8,
      "DfmMissileAngleAdd": 2.5, "MissileLockSpeed": 0.85, "MissileLockRange": 2500, "ReloadMissileTime": 0.25,
      "CriticalStrike": 5, "CannonRange": 1500, "CannonCoolingTime": 3})");
  Ref<PlaneParameterCfgData> planes = Table<PlaneParameterCfgData>(R"({"101": {}})");
  /// The free weapon of both kinds, as there are no prices.
  Ref<WeaponAttrCfgData> weapons =
      Table<WeaponAttrCfgData>(R"({"11": {"51": 25, "55": 25, "101": 2, "102": 2000, "105": 35, "106": 3}})");
  const ConfigFolder content{};
};
}  // namespace

TEST_CASE("each number of a plane counts for its strength, in duels otherwise than in teams") {
  const Neutral neutral;
  const EquipmentRecords none;
  struct Strength {
    float Missile = 1, Cannon = 1, Body = 1;
  };
  const std::tuple<const char*, ParameterType, float, Strength, Strength> cases[] = {
      {"coat", ParameterType::none, 0, {}, {}},
      {"tech", ParameterType::reloadMissileTime, 0.6f, {.Missile = 1.1f}, {.Missile = 1.3f}},
      {"tech", ParameterType::missileLockSpeed, 1, {.Missile = 1.369565f}, {.Missile = 1.123188f}},
      {"tech", ParameterType::missileLockRange, 1, {.Missile = 1.1f}, {.Missile = 1.4f}},
      {"tech", ParameterType::missileTraceAngle, 0.48f, {.Missile = 1.2f}, {.Missile = 1.25f}},
      {"tech", ParameterType::criticalStrike, 0.3f, {.Missile = 1.1f}, {.Missile = 1.05f}},
      {"tech", ParameterType::dfmMissileTraceAngle, 1, {.Missile = 1.333333f}, {.Missile = 1.166667f}},
      {"tech", ParameterType::dfmMaxTraceTime, 1, {1.2f, 1.1f, 1}, {1.1f, 1.1f, 1}},
      {"coat", ParameterType::cannonPrecision, 1, {.Cannon = 2.75f}, {.Cannon = 2.4f}},
      {"coat", ParameterType::cannonOverheatThreshold, 1, {.Cannon = 1.3f}, {.Cannon = 1.3f}},
      {"tech", ParameterType::cannonCoolingTime, 1, {.Cannon = 1.1f}, {.Cannon = 1.1f}},
      {"tech", ParameterType::cannonRange, 1, {.Cannon = 1.5f}, {.Cannon = 2.5f}},
      {"tech", ParameterType::cannonSpeed, 1, {.Cannon = 1.5f}, {.Cannon = 1.5f}},
      {"coat", ParameterType::agility, 4, {.Body = 1.96f}, {.Body = 2}},
      {"tech", ParameterType::planeSpeed, 0.3f, {.Body = 1.1f}, {.Body = 1.1f}},
      {"coat", ParameterType::totalEnergy, 80, {.Body = 1.1f}, {.Body = 1.1f}},
      {"coat", ParameterType::energyRegeneration, 0.25f, {.Body = 1.1f}, {.Body = 1.1f}},
      {"tech", ParameterType::motionConsumption, 5, {.Body = 1.1f}, {.Body = 1.1f}},
      {"tech", ParameterType::armor, 1, {.Body = 1.75f}, {.Body = 2}},
      {"tech", ParameterType::reducedDamage, 1, {.Body = 1.1f}, {.Body = 1.2f}},
      {"tech", ParameterType::o_DZGR, 0.5f, {.Body = 1.4f}, {.Body = 1.5f}},
      {"coat", ParameterType::o_missileLockSpeed, 0.75f, {.Body = 2}, {.Body = 1.5f}},
      {"tech", ParameterType::o_missileTraceAngle, 0.5f, {.Body = 1.8f}, {.Body = 1.8f}},
      {"tech", ParameterType::o_missileLockRange, 0.5f, {.Body = 1.5f}, {.Body = 2}},
  };
  for (const auto& [source, type, value, duel, team] : cases) {
    const std::string number = std::to_string(static_cast<int>(type)), text = std::to_string(value);
    const bool isCoat = std::string(source) == "coat";
    const auto coats = Table<CoatAttrCfgData>(R"({"1": ")" + (isCoat ? number + ":" + text : "") + "\"}");
    const auto technologies =
        Table<TechAttrCfgData>(R"({"1": {)" + (isCoat ? "" : "\"" + number + R"(": {"1": )" + text + "}") + "}}");
    const auto power = [&](GameMode mode) {
      return MatchFactorCalc::CombatPower(101, New<TechnologyParaWrapper>(std::map<int, int>{{1, 1}}, technologies),
                                          New<EquipmentAttrWrapper>(none), New<CoatAttrWrapper>(1, coats), mode,
                                          neutral.weapons, neutral.planes, neutral.common, nullptr);
    };
    CAPTURE(number);
    const float m = 50 * duel.Missile, c = 52 * duel.Cannon;
    const float duelWeapons = m > c ? 0.6f * m + 0.4f * c : 0.6f * c + 0.4f * m;
    CHECK(power(GameMode::REALTIME_VER_1V1) == doctest::Approx(120 * std::pow(100 * duel.Body * duelWeapons, 0.3)));
    const float teamWeapons = 35 * team.Missile + 15.6f * team.Cannon;
    CHECK(power(GameMode::REALTIME_VER_2V2) == doctest::Approx(120 * std::pow(100 * team.Body * teamWeapons, 0.3)));
  }
}

TEST_CASE("matches are found by the strength of the planes and the player's medals") {
  Neutral neutral;
  const auto factor = [&](const std::vector<int>& planes, const std::vector<int>& coats, int medal) {
    return MatchFactorCalc::GetMatchFactor(planes, coats, medal, GameMode::REALTIME_VER_2V2, New<EquipmentProfile>(),
                                           New<TechnologyProfile>(), neutral.weapons, neutral.planes, neutral.common,
                                           New<EquipmentAttrCfgData>(), New<CoatAttrCfgData>(), New<TechAttrCfgData>());
  };
  const float one = factor({101}, {1}, 0);
  CHECK(one == doctest::Approx(1550.32f));
  const std::tuple<std::vector<int>, std::vector<int>, int, float> cases[] = {
      {{}, {}, 0, 0},
      {{101, 0}, {0, 1}, 0, 0},
      {{101, 101, 101}, {1, 0, 1}, -7, one},
      {{101}, {1}, 12000, 2 * one},
      {{101}, {1}, 20000, 2 * one},
      {{101}, {1}, 1200, 1.199526f * one},
  };
  for (const auto& [planes, coats, medal, result] : cases)
    CHECK(factor(planes, coats, medal) == doctest::Approx(result));
  neutral.common->Agility = 20;  // as clumsy as no plane should be
  CHECK(factor({101}, {1}, 0) == 1500);
}

TEST_CASE("opponents come from the area of the match factor") {
  const auto areas =
      Table<MatchAreaCfgData>(R"([null, {"area": 2, "factor": "1500,3000", "level": "5,3", "4v4Level": "7,7"},
      {"area": "4", "factor": "4000,5000", "medal": "1,2,3", "level": "1.9,2.9"}])");
  const std::pair<float, int> byFactor[] = {{100, 2}, {2999, 2}, {3000, 0}, {4000, 4}, {5000, 4}, {9999, 4}};
  for (const auto& [factor, number] : byFactor) {
    const auto area = areas->GetMathAreaData(factor);
    CHECK((area ? area->Area : 0) == number);
  }
  CHECK(areas->GetMathAreaData(9)->Area == 4);
  CHECK(areas->GetMathAreaData(1)->Area == 2);
  CHECK(areas->GetMathAreaData(2)->GetLevel(GameMode::REALTIME_VER_4V4) == 7);
  CHECK(areas->GetMathAreaData(2)->GetLevel(GameMode::REALTIME_VER_5V5) == 3);
  CHECK(areas->GetMathAreaData(4)->GetMedal() == 0);
  std::set<int> levels;
  for (int i = 0; i < 100; i++) levels.insert(areas->GetMathAreaData(4)->GetLevel(GameMode::DUEL));
  CHECK(levels == std::set<int>{1, 2});
  CHECK(!MatchAreaCfgData().GetMathAreaData(1));
}
