#include <doctest/doctest.h>

#include "config/modes/GameMode.h"
#include "config/weapons/GunFireCfgData.h"
#include "config/weapons/MissileColliderSizeCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"

TEST_CASE("weapons are listed by kind, and have what their row gives") {
  WeaponAttrCfgData weapons;
  CHECK(weapons.GetMissileMaxTraceAngle(3) == 70);
  Heard heard;
  weapons.LoadConfig(R"({"3": {"51": 100}, "25": 7, "55": {}, "31": {"11": 1}, "41": {"58": "60"}})");
  CHECK(heard.Trace == "weaponAttr, row 31");
  CHECK(weapons.MissileList == std::vector<int>{3});
  CHECK(weapons.CannonList == std::vector<int>{25, 55});
  CHECK(weapons.MissileGrList == std::vector<int>{31});
  CHECK(!weapons.GetWeaponAttr(25));
  CHECK(weapons.GetWeaponAttr(3)->ToString() == "Id : 3, WType : Missile, Attr :{\"missileDamage\":100} ");
  const std::pair<int, float> angles[] = {{25, 70}, {3, 0}, {41, 60}};
  for (const auto& [id, angle] : angles) CHECK(weapons.GetMissileMaxTraceAngle(id) == angle);
  CHECK(weapons.IsIgnoreOnUI(ParameterType::missileSpeedUp));
  CHECK(!weapons.IsIgnoreOnUI(ParameterType::missileDamage));
  for (const char* text : {R"({"x": {}})", R"({"1": {"armor": 1}})", R"({"1": {"51": []}})"}) {
    CHECK_THROWS_AS(WeaponAttrCfgData().LoadConfig(text), FormatError);
  }
}

TEST_CASE("the first weapon of a kind without a price is its free one") {
  WeaponPriceCfgData prices;
  CHECK(prices.GetFreeWeapon(WeaponType::Decoy) == 11);
  prices.LoadConfig(R"({"1": {"amt": 5, "typ": "gold", "val": 100}, "2": {"val": 0}, "3": {"amt": 1, "typ": "diamond"},
                        "30": {"val": -5}, "x": 1})");
  CHECK(prices.GetFreeWeapon(WeaponType::Missile) == 2);
  CHECK(prices.GetFreeWeapon(WeaponType::MissileGr) == 11);
  CHECK(prices.IsFreeWeapon(2));
  CHECK(!prices.IsFreeWeapon(3));
  CHECK(prices.GetWeaponWares(3)->IsFree());
  CHECK(!prices.GetWeaponWares(30)->IsFree());
  CHECK(prices.GetWeaponWares(1)->ToString() == "Amount :5, Price : [Cost: costType=gold, costValue=100]");
  CHECK(!prices.GetWeaponWares(4));
}

TEST_CASE("missiles hit from another distance in each mode") {
  MissileColliderSizeCfgData sizes;
  CHECK(sizes.GetColliderSize(GameMode::DUEL) == 10);
  const Heard heard;
  sizes.LoadConfig(R"({"Default": 12, "DUEL": 8, "DUELS": 3, "SCUFFLE": 9})");
  CHECK(sizes.GetColliderSize(GameMode::DUEL) == 8);
  CHECK(sizes.GetColliderSize(GameMode::SCUFFLE) == 12);
  CHECK(heard.Texts == std::vector<std::string>{"missileColliderSizeData, row DUELS: \"DUELS\" is no GameMode."});
}

TEST_CASE("every cannon has a flash") {
  const GunFireCfgData flashes;
  CHECK(flashes.GetGunFire(22) == "GunFireB");
  CHECK(flashes.GetGunFire(26) == "GunFireA");
}
