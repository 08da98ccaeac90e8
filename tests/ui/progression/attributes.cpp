/*
 * Builds a small set of configuration tables and checks the numbers that two panels derive from
 * them. One panel shows how far each bar of a plane is filled now and at most; the other splits a
 * value into its base and what technology and equipment add. Both take a plane's id in Refresh and
 * are read back as text through their bound fields. The expected figures follow from the tables in
 * the fixture, so a change there shifts them in both tests.
 */
#include "engine/object/Frame.h"
#include "engine/object/SceneObject.h"
#include "engine/text/Text.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/config/ConfigFolder.h"
#include "tests/core/Fixtures.h"
#include "ui/progression/PlaneAttrProgress_UI.h"
#include "ui/progression/refits/PlaneAttrDetail.h"

/// The row of an attribute: where its bar ends, and how technologies and equipment count.
static std::string Shown(const std::string& attribute, int end, const std::string& tech, const std::string& equip) {
  return Format(R"("{0}": {{"a": "", "b": 0, "c": 0, "d": {1}, "e": 1, "f": "Add", "g": "Add", "h": "{2}", "i": "{3}",
                "j": "None", "k": "None", "l": "ShowVal", "m": "ShowPer"}})",
                attribute, end, tech, equip);
}

/// Planes with one technology for armour and missiles, and with equipment for armour and agility.
struct Workshop : ConfigFolder {
  // The base writes the tables in its own constructor, which runs before this body, so they are
  // there when the scene and the profiles start anew. Without the reset, planes or technologies
  // loaded by one test could count in the next.
  Workshop()
      : ConfigFolder{
            {"configfile/planeEtcInfo.json", R"({"101": {"cat": "S"}, "102": {}, "201": {}, "205": {}})"},
            {"configfile/planeCommonAttr.json", R"({"Agility": 40, "Armor": 100, "MissileDamage": 20,
                "CannonDamage": 2.25, "CriticalStrike": 50, "MissileLockRange": 2000, "CannonCoolingTime": 4})"},
            {"configfile/planeParameter.json", R"({"102": {}, "101": {"criticalStrike": 0.25, "planeSpeed": 1},
                "201": {"cannonCoolingTime": -1}, "205": {"missileLockRange": 500}})"},
            {"configfile/planeBaseProperty.json",
             "{" + Shown("agility", 32, "None", "Add") + "," + Shown("armor", 200, "PerAdd", "PerAdd") + "," +
                 Shown("missileDamage", 50, "PerAdd", "None") + "," + Shown("cannonDamage", 5, "PerAdd", "None") + "," +
                 Shown("criticalStrike", 1, "Add", "None") + "," + Shown("missileLockRange", 4000, "Add", "None") +
                 "," + Shown("cannonCoolingTime", 9, "Add", "None") + "}"},
            {"configfile/techFixedPosTree.json", R"({"1": "1"})"},
            {"configfile/techIdMap.json", R"({"101": "7", "102": "7", "201": "7", "205": "7"})"},
            {"configfile/coatEtc.json", "{}"},
            {"configfile/techIconName.json", "{}"},
            {"configfile/techPrice.json", "{}"},
            {"configfile/techPriceDark.json", "{}"},
            {"configfile/technologyLimit.json",
             R"({"101": {"7": 1}, "102": {"7": 1}, "201": {"7": 1}, "205": {"7": 1}})"},
            {"configfile/techAttr.json", R"({"7": {"1": {"1": 0.5}, "51": {"1": 0.25}}})"},
            {"configfile/equipment.json", R"({"maxStar": {"2": 1, "3": 1}, "maxLev": {}, "price": {}})"},
            {"configfile/equipAttr.json", R"({"20100": "2:8", "30100": "1:0.25"})"},
        } {
    OpenEmptyScene();
    ProfileMgr::Reset();
  }
  // Runs before the base is destroyed, so the scene's objects go while the folder of tables still
  // stands.
  ~Workshop() { OpenEmptyScene(); }
};

TEST_CASE_FIXTURE(Workshop, "what a plane can do, and what it can still become") {
  const auto object = SceneObject::Create("panel");
  object->Add<UIBinding::RootModelView>();
  auto& panel = object->Add<TarnGUI::PlaneAttrProgress_UI>();
  const auto row = [&](int i) {
    const auto& bar = *panel.Attrs.GetItem(i);
    // A bar that doesn't exist gives a dash, which tells a missing attribute from one with empty
    // texts.
    if (!bar.Exist) return std::string("-");
    return Format("{0} {1} {2} {3} {4}", bar.AttrName.GetValue(), bar.BasicProgress.GetValue(),
                  bar.OwnedProgress.GetValue(), bar.MaxProgress.GetValue(), bar.AttrVal.GetValue());
  };

  panel.Refresh(102);
  // The bar ends at 32: 16 fill half of it, and the 8 that equipment can add make 24 of 32, or
  // 0.75.
  CHECK(row(0) == "para_agility 0.5 0.5 0.75 16");
  // Shares are taken from the base of 100 and not from each other: 100 + 50 from technology + 25
  // from equipment is 175 of 200, or 0.875.
  CHECK(row(1) == "para_armor 0.5 0.5 0.875 100");
  CHECK(row(2) == "para_missileDamage 0.4 0.4 0.5 20");
  // Its row lets technology count, but no technology here raises it, so the most it can reach is
  // what it has.
  CHECK(row(3) == "para_cannonDamage 0.45 0.45 0.45 2.25");
  CHECK(row(4) == "-");

  // The first attribute in which a plane differs is its special one.
  for (const auto& [plane, special] : {
           std::pair(101, "para_criticalStrike 0.5 0.75 0.75 +25%"),
           {205, "para_missileLockRange 0.5 0.625 0.625 +25%"},
           {201, "para_cannonCoolingTime 0 0.25 0.25 +25%"},  // the less, the better
       }) {
    // Basic is the common value and owned includes the plane's own difference. For 205 that is
    // 2000 and 2500 of 4000, so 0.5 and 0.625, and 500 of 2000 is +25%. For 201 one second less of
    // 4 is a gain of a quarter, and the bar starts at 0.
    panel.Refresh(plane);
    CHECK(row(4) == special);
  }
}

TEST_CASE_FIXTURE(Workshop, "what technologies and equipment add to each attribute") {
  ProfileMgr::Get<TechnologyProfile>()->LoadProfile(R"({"102": {"7": 1}, "101": {"7": 1}})");
  ProfileMgr::Get<EquipmentProfile>()->LoadProfile(R"({"102": {"2": {"star": 1}, "3": {"star": 1}}})");
  const auto object = SceneObject::Create("panel");
  object->Add<UIBinding::RootModelView>();
  auto& panel = object->Add<TarnGUI::PlaneAttrDetail>();
  const auto row = [&](int i) {
    const auto& item = *panel.DetailList_1.GetItem(i);
    std::string text = item.BasicStr.GetValue() + "|" + item.TechAddStr.GetValue() + "|" + item.EquipAddStr.GetValue();
    // Cuts out the markup, so that "<b>16</b>" becomes "16". Each tag must be closed, as the cut
    // runs up to the next closing bracket.
    for (size_t tag; (tag = text.find('<')) != text.npos;) text.erase(tag, text.find('>') - tag + 1);
    return text;
  };
  // Technology counts just for a plane that the player owns, while equipment counts either way.
  // Armour therefore shows +25 alone in the first place for a stranger's plane, and +50 and +25
  // for one's own.
  for (const bool isOwned : {false, true}) {
    CAPTURE(isOwned);
    ProfileMgr::Get<PlaneProfile>()->LoadProfile(isOwned ? "[102]" : "[101]");
    panel.Refresh(102);
    CHECK(row(0).ends_with("16|+8|"));  // a lone bonus takes the first place
    CHECK(row(1).ends_with(isOwned ? "100|+50|+25" : "100|+25|"));
    CHECK(row(2).ends_with(isOwned ? "20|+5|" : "20||"));
    CHECK(row(3).ends_with("2.25||"));
    // Plane 102 differs in nothing from the common values, so the row of the special attribute
    // stays empty.
    CHECK(row(4) == "||");
  }
  panel.Refresh(101);  // its special attribute is a plain share
  CHECK(row(4).ends_with("+25%||"));
}
