#include "config/settings/AnimationCfgData.h"
#include "config/settings/AppCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "config/settings/UIMiscCfgData.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"
#include "tests/config/ConfigFolder.h"

TEST_CASE("settings are fields, or are asked for by name") {
  const ConfigFolder content{
      {"configfile/miscCfg.json", R"({"MaxFriendCount": 2.5, "GuideGold": "12", "GuideDiamond": null,
      "VipRwdGoldAdd": "much", "vipRwdExpAdd": 1, "ChatTextLimit": 80, "WorldChatCost": "gold:5", "Later": null})"},
      {"configfile/appCfg.json", R"({"DisplayFakeBullet": "TRUE", "OpenExtraGuide": 2})"}};
  Heard heard;
  MiscCfgData settings;
  settings.LoadConfig();
  CHECK(settings.MaxFriendCount == 2);
  CHECK(settings.GuideGold == 12);
  CHECK(settings.VipRwdGoldAdd == 0);
  const auto told = [&](const char* text) { return std::ranges::count(heard.Texts, text); };
  CHECK(told("解析数据异常") == 1);
  CHECK(told("VipRwdExpAdd 字段未配置!") == 1);
  CHECK(told("GuideDiamond 字段未配置!") == 0);

  CHECK(settings.Get("ChatTextLimit", 120) == 80);
  CHECK(settings.Get("ChatTextLimit", 1.5f) == 80);
  CHECK(settings.Get<std::string>("WorldChatCost", "") == "gold:5");
  CHECK(settings.Get("WorldChatCost", 7) == 7);
  CHECK(heard.Texts.back() == "miscCfg, row WorldChatCost: \"gold:5\" is of another type.");
  CHECK(settings.Get("Absent", 7) == 7);
  CHECK(settings.Get("Later", 5) == 5);
  CHECK(settings.Get("Later", 7) == 5);

  AppCfgData switches;
  switches.LoadConfig();
  CHECK(switches.DisplayFakeBullet);
  CHECK(switches.OpenExtraGuide);
}

TEST_CASE("animations take their settings, or the values of the class") {
  AnimationCfgData animations;
  animations.LoadConfig(nullptr);
  CHECK(animations.ButtonDownScale == glm::vec3(0.96f));
  CHECK(animations.ButtonUpCurve.At(0.5f) == 3);
  CHECK(animations.PageScaleTweenEase.At(0.5f) == doctest::Approx(0.75));

  const ConfigFolder content{{"scriptableconfig/AnimationParams.settings.json",
                              R"({"ButtonDownDuration": 2, "ButtonDownCurve": {"Keys": [{"Time": 0, "Value": 5}]}})"}};
  static_cast<ICfgData&>(animations).LoadConfig();
  CHECK(animations.ButtonDownDuration == 2);
  CHECK(animations.ButtonDownCurve.At(1) == 5);
  CHECK_THROWS_AS(animations.LoadConfig(New<TextAsset>()), InvalidCast);
}

TEST_CASE("pages find pictures and names by id") {
  const Heard heard;
  const ConfigFolder content{
      {"configfile/uiMisc.json", R"({"iconId2Name": {"7": "Old", "07": 12}, "resId2NameKey": {"gold": "Gold"},
                                                            "weaponId2IconName": {"11": "Weapon_11"}})"}};
  UIMiscCfgData names;
  names.LoadConfig();
  CHECK(names.GetIconNameWithIconId(7) == "12");
  CHECK(names.GetIconNameWithWeaponId(11) == "Weapon_11");
  CHECK(names.GetIconNameWithResId("gold") == "");
  CHECK(heard.Texts.back() == "uiMisc, resId2IconName is missing, or no JSON object.");
  CHECK(names.GetResNameKeyWithResId("gold") == "Gold");
  CHECK(names.GetResNameKeyWithResId("iron") == "iron");
}
