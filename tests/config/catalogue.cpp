/*
 * Checks that what a player can buy is balanced, fits the pages that show it and has its texts,
 * pictures, sounds and prices. Refitted joins a plane's id with no refits or with the full ones,
 * and from those parts works out combat power or flight numbers; the tests for class order and for
 * speed compare the two. The other tests walk the tables and look up upgrade texts or content
 * files. Each test makes its GameTables before the first Tables::Get, which Refitted relies on
 * too.
 */
#include "battle/units/PlaneProperty.h"
#include "battle/units/stats/MatchFactorCalc.h"
#include "battle/units/stats/PropertyCfg.h"
#include "config/CfgDataCollection.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/modes/GameMode.h"
#include "config/planes/PlaneBasePropertyCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/CoatCfgData.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/EquipmentCfgData.h"
#include "config/refits/TechCfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/MiscCfgData.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "config/settings/UIMiscCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "profiles/planes/EquipmentProfile.h"
#include "tests/config/GameTables.h"
#include "ui/UIDataUtils.h"
#include "ui/progression/refits/PopPage_UpgradeEquipment.h"

using Tables = CfgDataCollection;

/// A plane as it is bought, or with all that can be built into it.
struct Refitted {
  // Without full, both the equipment records and the map of technologies stay empty, which makes
  // the bare plane.
  Refitted(int id, bool full)
      : Id(id),
        Records(full ? EquipmentProfile::GetFullEquipmentRecord(id) : EquipmentRecords()),
        Technologies(
            New<TechnologyParaWrapper>(full ? Tables::Get<TechCfgData>()->GetFullTech(id) : std::map<int, int>(),
                                       Tables::Get<TechAttrCfgData>())) {}

  // Takes the mean of two modes, so a gain in just one of them counts by half.
  float Power() const {
    const auto power = [&](GameMode mode) {
      return MatchFactorCalc::CombatPower(Id, Technologies, Equipment, Coat, mode, Tables::Get<WeaponAttrCfgData>(),
                                          Tables::Get<PlaneParameterCfgData>(), Tables::Get<PlaneCommonAttrCfgData>(),
                                          Tables::Get<EquipmentAttrCfgData>());
    };
    return (power(GameMode::REALTIME_VER_1V1) + power(GameMode::REALTIME_VER_2V2)) / 2;
  }
  Ref<Tarn::PlaneProperty> Flight() const {
    return PropertyCfg::ConfigPlaneProperty(Id, 0, Equipment, Technologies, Coat, {},
                                            Tables::Get<PlaneParameterCfgData>(), Tables::Get<PlaneCommonAttrCfgData>(),
                                            Tables::Get<EquipmentAttrCfgData>(), Tables::Get<PremiumCfgData>());
  }

  const int Id;
  const EquipmentRecords Records;
  // Members are made in the order they are declared: Records has to stand above Equipment, whose
  // initializer reads it.
  const Ref<EquipmentAttrWrapper> Equipment = New<EquipmentAttrWrapper>(Records);
  const Ref<TechnologyParaWrapper> Technologies;
  const Ref<CoatAttrWrapper> Coat = New<CoatAttrWrapper>(0, Tables::Get<CoatAttrCfgData>());
};

TEST_CASE("each class flies better than the last, and a refitted plane better than a bare one of the next") {
  const GameTables tables;
  float highestBare = 0, lowestFull = 0;
  // The classes have to be listed from weakest to strongest, as each one is compared with the one
  // before. Each needs at least one plane, because std::ranges::min and max must not get an empty
  // range.
  for (const auto category : {PlaneCategory::B, PlaneCategory::A, PlaneCategory::S, PlaneCategory::X}) {
    std::vector<float> bare, full;
    for (const int id : Tables::Get<PlaneEtcInfoCfgData>()->GetPlaneList(category)) {
      bare.push_back(Refitted(id, false).Power());
      full.push_back(Refitted(id, true).Power());
    }
    CHECK(std::ranges::min(bare) > highestBare);
    CHECK(std::ranges::min(full) > lowestFull);
    highestBare = std::ranges::max(bare);
    // lowestFull still belongs to the class before, while highestBare is already this one's;
    // assigning lowestFull any earlier would compare a class with itself. If the weakest full B
    // has 120, the best bare A must stay below 120. At the first class lowestFull is 0 and there
    // is nothing to compare.
    if (lowestFull) CHECK(lowestFull > highestBare);
    lowestFull = std::ranges::min(full);
  }
}

TEST_CASE("whoever pays for a step of his equipment reads what it gives") {
  const GameTables tables;
  const auto& limits = Tables::Get<EquipmentCfgData>();
  for (int id = 1; id <= 4; id++) {
    // Walks through each step up to the last star and its last level. With two levels in star 1 it
    // goes from level 0 to 1, to 2, and then, as 3 is too high, to star 2, level 0.
    for (int star = 1, level = 0; star < limits->GetMaxStar(id) || level < limits->GetMaxLevel(id, star);) {
      const int lastStar = star, lastLevel = level++;
      if (level > limits->GetMaxLevel(id, star)) star++, level = 0;
      const std::string gain = TarnGUI::PopPage_UpgradeEquipment::GetUpgradeInfo(id, lastStar, lastLevel, star, level);
      const auto says = [&](const char* text) { return gain.find(text) != std::string::npos; };
      INFO(id, ", star ", star, ", level ", level, ": ", gain);
      // A gain of nothing shows as "+0" with "<" or "%" right after it; "+0.5%" and "+10%" pass,
      // as neither contains such a piece.
      CHECK((says("+") && !says("+0<") && !says("+0%")));
    }
  }
}

TEST_CASE("planes fly as slowly and as fast as pilots are asked to, and their numbers fit the pages") {
  const GameTables tables;
  const float shown = Tables::Get<MiscCfgData>()->Get("PlaneSpeedDisplayScale", 0.f);
  const auto& bars = Tables::Get<PlaneBasePropertyCfgData>();
  float fastest = 0;
  for (const int id : Tables::Get<PlaneEtcInfoCfgData>()->GetPlaneList()) {
    CAPTURE(id);
    const auto bare = Refitted(id, false).Flight(), full = Refitted(id, true).Flight();
    CHECK(bare->MinSpeed * shown < 600);
    // Each plane must be able to go slower than 600, but a single one above 2000 is enough, so the
    // highest speed is kept for a check after the loop.
    fastest = std::max(fastest, bare->MaxSpeed * shown);
    // The fully refitted plane is measured here, as the bars must have room for the highest values
    // too.
    CHECK(full->HP <= bars->GetUpperValue(ParameterType::armor));
    CHECK(full->RotateSpeed - UIDataUtils::AGILITY_DISPLAY_OFFSET <= bars->GetUpperValue(ParameterType::agility));

    // Each plane but the first one is especially good at one thing.
    const auto numbers = Tables::Get<PlaneParameterCfgData>()->GetPlaneParameter(id);
    const auto isSpecial = [&](const auto& number) {
      const auto& row = bars->GetPlaneBaseProperty(number.first);
      return row.planeAdd != AdditionType::None && number.second > 0;
    };
    // Counts the attributes that have a kind of addition in their row and a value above 0: exactly
    // one is wanted, and none for plane 101.
    CHECK(std::ranges::count_if(numbers->Attr, isSpecial) == (id == 101 ? 0 : 1));
  }
  CHECK(fastest > 2000);
}

TEST_CASE("all that a player can own has its texts, its picture and its price") {
  const GameTables tables;
  Dictionary texts;
  for (const auto& file : std::filesystem::directory_iterator(GameTables::Content() / "languages")) {
    const Value feature = Json::ParseFile(ReadFile(file.path()), file.path().string());
    // All files go into one dictionary, so a key counts as named as soon as one of them has it.
    for (const auto& [key, text] : feature.Entries()) texts.Set(key, text);
  }
  const auto isNamed = [&](const std::string& key) { CHECK_MESSAGE(texts.Has(key), key); };
  const auto isMade = [](const std::string& asset) {
    CHECK_MESSAGE(std::filesystem::exists(GameTables::Content() / asset), asset);
  };
  std::set<std::string> sprites;
  for (const auto& file : std::filesystem::recursive_directory_iterator(GameTables::Content() / "ui/sprites")) {
    // The stem drops folder and extension, so icons/Icon_a.png is found as Icon_a, wherever it
    // lies below ui/sprites.
    sprites.insert(file.path().stem());
  }
  const auto isDrawn = [&](const std::string& sprite) { CHECK_MESSAGE(sprites.contains(sprite), sprite); };

  const auto& looks = Tables::Get<PlaneMiscCfgData>();
  for (const int id : Tables::Get<PlaneEtcInfoCfgData>()->GetPlaneList()) {
    for (const char* text : {"planeName_", "planeCode_", "planeIntro_"}) isNamed(text + looks->GetPlanePrefabName(id));
    isNamed(Format("ENEMY_{0}", id));
    isNamed(Format("FJ_{0}_Des", id));
    isMade("plane/playerprefab/" + looks->GetPlanePrefabName(id) + ".template.json");
    CHECK(Tables::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(id)->Price.CostValue > 0);
    // Plane 101, for example, must have 10100 as its default coat.
    CHECK(Tables::Get<CoatCfgData>()->GetDefaultCoat(id) == id * 100);
    for (const auto& coat : Tables::Get<CoatCfgData>()->GetSuitCoatList(id)) {
      isDrawn(UIDataUtils::GetCoatIcon(coat->id));
      isMade("plane/material/" + looks->GetPlaneMaterialName(coat->id) + ".coat.json");
      if (coat->coatType != CoatType::FromBeginning) isNamed(Format("TZ_{0}", coat->id));
      if (coat->coatType == CoatType::ForSale) CHECK((coat->salePrice > 0 && coat->giftPrice > 0));
      // One name serves twice: as a sprite with Icon_ in front and as a PNG of its own.
      const std::string picture = looks->GetPlaneTextureName(coat->id);
      isDrawn("Icon_" + picture);
      isMade("plane/display/texture/" + picture + ".png");
    }
    for (const int technology : Tables::Get<TechCfgData>()->GetPlaneTechList(id)) {
      isNamed(Format("techName_{0}", technology));
      isDrawn(Tables::Get<TechLimitCfgData>()->GetTechIconName(technology));
    }
  }
  const auto& weapons = Tables::Get<WeaponAttrCfgData>();
  const Value sounds = Json::Parse(ReadFile(GameTables::Content() / "audio/AudioConfig.json"));
  // Both missile lists share the kind Missile, which goes into the sound's key: weapon 7 of either
  // list needs Missile_fire_7.
  const std::pair<const char*, const std::vector<int>&> kinds[] = {{"Missile", weapons->MissileList},
                                                                   {"Cannon", weapons->CannonList},
                                                                   {"Missile", weapons->MissileGrList},
                                                                   {"Decoy", weapons->DecoyList}};
  for (const auto& [kind, list] : kinds) {
    for (const int id : list) {
      isNamed(Format("weaponName_{0}", id));
      isDrawn(Tables::Get<UIMiscCfgData>()->GetIconNameWithWeaponId(id));
      CHECK(sounds.Entries().Has(Format("{0}_fire_{1}", kind, id)));
      CHECK(Tables::Get<WeaponPriceCfgData>()->GetWeaponWares(id));
    }
  }
  for (const auto& [id, item] : Tables::Get<RepositoryCfgData>()->GetAllRepoCfgRes()) {
    if (!id.starts_with("S")) isNamed(id);  // season cards share a name
    isDrawn(Tables::Get<UIMiscCfgData>()->GetIconNameWithResId(id));
    CHECK_MESSAGE(item->sellPrice > 0, id);
  }
}
