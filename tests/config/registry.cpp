/*
 * Checks how tables are kept and found by type in CfgDataCollection, and how CfgRows walks through
 * a file and names the place of a mistake. A first Get reads the file and later ones return the
 * same table, so the order of the calls matters in these tests. The folder with the files has to
 * exist when a table is read. Depending on the table and the mistake, errors are logged or thrown.
 */
#include "config/CfgDataCollection.h"
#include "config/CfgRows.h"
#include "config/ConfigDataHelper.h"
#include "config/modes/GameMode.h"
#include "config/online/MedalEtcCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "core/Debugger.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"
#include "tests/config/ConfigFolder.h"

TEST_CASE("a table is read when it is first asked for, and stays") {
  const std::string good = R"({"101": {"nat": "Attack"}})";
  {
    const ConfigFolder content{
        {"configfile/planeParameter.json", R"({"101": {"nat": "Attack"}, "102": {"armour": 5}})"},
        {"configfile/weaponAttr.json", "{}"}};
    // Files are asked for by their bare name, without folder and extension, and a missing one
    // gives no content instead of an error.
    CHECK(ConfigDataHelper::ReadFileContent("weaponAttr") == "{}");
    CHECK(!ConfigDataHelper::ReadFileContent("nothing"));
    // One that fails is not kept, and says where the mistake is.
    CHECK_THROWS_WITH_AS(CfgDataCollection::Get<PlaneParameterCfgData>(),
                         "planeParameter, row 102: \"armour\" is no ParameterType.", FormatError);
  }
  const ConfigFolder content{{"configfile/planeParameter.json", good}, {"configfile/weaponAttr.json", R"({"11": {}})"}};
  const auto planes = CfgDataCollection::Get<PlaneParameterCfgData>();
  // The table also keeps the raw text it was read from.
  CHECK(planes->CfgDataContent() == good);
  CHECK(planes->GetPlaneParameter(101)->Nature == PlaneNature::Attack);
  CHECK(CfgDataCollection::Get<PlaneParameterCfgData>() == planes);

  // A table that was first asked for without loading stays empty.
  CHECK(CfgDataCollection::Get<WeaponAttrCfgData>(false)->MissileList.empty());
  // The folder does have a row 11 for this table, but the call with false has settled it: asking
  // again in the normal way does not load it.
  CHECK(CfgDataCollection::Get<WeaponAttrCfgData>()->MissileList.empty());
  // So is one without a file.
  const Heard heard;
  CHECK(!CfgDataCollection::Get<WeaponPriceCfgData>()->CfgDataContent());
  CHECK(heard.Texts.empty());
}

TEST_CASE("a table that was asked for before there was content gets it") {
  const auto& areas = CfgDataCollection::Get<MedalEtcCfgData>();
  CHECK(areas->MaxArea == 0);
  const ConfigFolder content{{"configfile/medalEtcData.json", R"({"3": {}})"}};
  // Asking for some other table is enough to bring in the content that was missing before. MaxArea
  // goes from 0 to 3 although the medal table is not asked for again.
  CfgDataCollection::Get<ScoreBoxCfgData>();  // the next one
  CHECK(areas->MaxArea == 3);
}

TEST_CASE("mistakes in files are told with their place") {
  Heard heard;
  const ConfigFolder content{{"configfile/planeEtcInfo.json", "{\"101\": {\"cat\": \"Q\"},\n \"102\": {\"ord\": 2}}"}};
  // The bad category does not cost the plane its row: 101 stays in the list, next to 102.
  CHECK(CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneList() == std::vector<int>{101, 102});
  CHECK(heard.Texts.back() == "\"Q\" is no PlaneCategory.");
  CHECK(heard.Trace == "planeEtcInfo, row 101");
  // One that can't be read at all, as a server may send it, counts as missing.
  CHECK_FALSE(CfgRows("planeMiscCfg", "{\"planePrefab\": {},\n \"planeMaterial\" {}}"));
  CHECK(heard.Texts.back().starts_with("planeMiscCfg, line 2, column "));
  CHECK(CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlanePrefabName(101) == "A10");
}

TEST_CASE("rows may be lists, or lines with named columns") {
  const CfgRows list("list", R"([{"a": 1}, {"a": "x"}])");
  // A list counts as false because it has no keyed rows, so IsList has to tell it from a file that
  // could not be read.
  CHECK(!list);
  CHECK(list.IsList());
  int sum = 0;
  const auto add = [&](const Value& row) { sum += DataUtil::Parse<int>(row["a"].Text()); };
  // Rows of a list are counted from 1 in messages. The first row has already been handed over when
  // the second one throws, hence the sum of 1.
  CHECK_THROWS_WITH_AS(list.EachItem(add), "list, row 2: \"x\" is no whole number.", FormatError);
  CHECK(sum == 1);
  CHECK_THROWS_AS(list.Each<int>([](int, const Value&) {}), FormatError);

  // The row "-1" holds the names of the columns. It goes to Columns() and is not passed to
  // EachLine, where the callback sees just DUEL.
  const CfgRows lines("lines", R"({"-1": "gold,exp", "DUEL": "5,7"})");
  CHECK(lines.Columns() == std::vector<std::string>{"gold", "exp"});
  lines.EachLine<GameMode>([](GameMode mode, const std::vector<std::string>& cells) {
    CHECK(mode == GameMode::DUEL);
    CHECK(cells == std::vector<std::string>{"5", "7"});
  });
}

TEST_CASE("all tables can be loaded at once; one that fails does not stop the others") {
  const ConfigFolder content{{"configfile/planeParaRelateRef.json", R"({"speed": 1})"}};
  Heard heard;
  CfgDataCollection::ReloadAll();
  // Other tables may log something too, so a message is looked for anywhere in the list and by its
  // beginning.
  const auto told = [&](std::string_view text) {
    return std::ranges::any_of(heard.Texts, [=](const std::string& entry) { return entry.starts_with(text); });
  };
  CHECK(told("planeParaRelateRef, row speed: \"speed\" is no ParameterType."));
  CHECK(told("数据配置错误!"));  // of the settings, which have no file here
  CHECK(CfgDataCollection::Get<AnimationCfgData>());
}
