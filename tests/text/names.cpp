/*
 * Checks which key LocalizeUtils picks for ids, modes and codes, and how it fills the texts found.
 * The first test works on an empty table, where a missing text shows its key, so the chosen key
 * itself can be compared. The second loads a few short texts that make the order of the values
 * visible. In both, the calls run while the array of cases is built, so language and table have to
 * be set before it.
 */
#include <doctest/doctest.h>

#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "text/I18N.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"

using L = LocalizeUtils;

TEST_CASE("ids, modes and codes have their keys") {
  LanguageManager::CurrentLanguage = LanguageName::English;
  I18N::LoadLanguage(LanguageDictionary());  // so that keys show themselves
  CfgDataCollection::Get<PlaneMiscCfgData>(false);
  CfgDataCollection::Get<UIMiscCfgData>(false);
  // An empty string is expected where there is nothing to name, as for the name of plane 0 or an
  // unknown prefix. Numbers become parts of keys: task 7 is padded to DTT_0007, and equipment 3
  // gives 304 at 4 but 301 at 0, which counts as 1. A boss's rank changes between 13 and 14 and
  // still has a key at 99. GetRewardName goes by the prefix: DD_ leads to a weapon, FJ_ to a
  // plane. A date without leading zeros comes back as it was given.
  const std::pair<std::string, const char*> cases[] = {
      {L::GetPlaneName(0), ""},
      {L::GetPlaneName(102), "planeName_A10"},
      {L::GetPlaneIntro(0), "planeIntro_A10"},
      {L::GetPlaneNature(PlaneNature::Blance), "pNature_Blance"},
      {L::GetPlaneLockTip(PlaneState::Unlocked, PlaneUnlockType::level, 3), ""},
      {L::GetPlaneLockTip(PlaneState::Locked, PlaneUnlockType::medal, 3), "MedalLock"},
      {L::GetPlaneLockTip(PlaneState::BuyEarly, PlaneUnlockType::free, 3), ""},
      {L::GetEquipmentName(3, 0), "equipName_301"},
      {L::GetEquipmentName(3, 4), "equipName_304"},
      {L::GetEquipmentType(4), "equipType_radar"},
      {L::GetEquipmentTypeName(5), ""},
      {L::GetCoatName(120), "StandardPainting"},
      {L::GetCoatName(121), "TZ_121"},
      {L::GetGameModeName(GameMode::DUEL), "DUEL"},
      {L::GetGameModeName(GameMode::LEVEL_RACE_X2), "LEVEL_RACE_X2_Name"},
      {L::GetSelectPlaneTitle(GameMode::REALTIME_ACT_MELEE, PlaneCategory::B), "Choose1PlaneTopMsg"},
      {L::GetSelectPlaneDes(GameMode::REALTIME_VER_2V2, PlaneCategory::B), "Choose3PlaneTip"},
      {L::GetTutorialHint(TutorialHint::getCrystal), "tHint_getCrystal"},
      {L::GetFunctionName(1001), "Research"},
      {L::GetFunctionName(1018), "Store"},
      {L::GetFunctionName(1019), ""},
      {L::GetTaskName(7), "DTT_0007"},
      {L::GetTaskName(1000), "DTT_1000"},
      {L::GetTaskDes(1005, 3), "DTD_1001"},
      {L::GetLuckyChestName(6), "LegendaryChest"},
      {L::GetLuckyChestName(7), ""},
      {L::GetBossMilitaryRank(13), "Military_Sergeant"},
      {L::GetBossMilitaryRank(14), "Military_Captain"},
      {L::GetBossMilitaryRank(99), "Military_General"},
      {L::GetDiscount(0.8f), "Discount_0.8"},
      {L::GetResDetails("gold"), "Gold"},
      {L::GetResDetails("coinF"), "coinF"},
      {L::GetResNameByResId("S2_30"), "S2_30"},
      {L::GetComSumName("GFJ", 5), "ActTarget_GLJ"},
      {L::GetComSumName("?", 5), ""},
      {L::GetAvatarName("5", 3), "TX_5"},
      {L::GetAvatarBoxName("5", 5), ""},
      {L::GetRateTitle("x"), "RateTitle"},
      {L::GetRequestResult(-1, ""), "RequestFailed"},
      {L::GetAcountResult(-77), "RequestFailed"},
      {L::GetServerName(GameFramework::ServerRegion::China), "ServerChina"},
      {L::GetSeasonTime("2019-3-9 10:00:00"), "2019-3-9 10:00:00"},
      {L::GetRewardName("powerShard"), "Res_powerShard"},
      {L::GetRewardName("DD_12"), "weaponName_12"},
      {L::GetRewardName("FJ_101"), "planeName_A10"},
      {L::GetRewardName("DJ_21"), "DJ_21"},
      {L::GetRewardName("S2_30"), "JFK"},
      {L::GetRewardName("?_1"), ""},
      {L::GetRewardDes("DD_45"), "Weapon_Interference_Des"},
      {L::GetRewardDes("DD_55"), ""},
      {L::GetRewardDes("XK_3"), "XK_3_Des"},
      // The tables do not know these.
      {L::GetRewardDes("VIP_99"), ""},
      {L::GetBoostBuff(1), ""},
  };
  for (const auto& [text, key] : cases) CHECK(text == key);
}

TEST_CASE("texts are filled with what belongs there") {
  LanguageManager::CurrentLanguage = LanguageName::English;
  // The season titles put {1} before {0}, so 03/2019 comes out only if the year is the first value
  // and the month the second.
  I18N::LoadLanguage({{"DJ_AttackDes", "Attack {0}"},
                      {"DJ_ArmorDes", "Armor {0}"},
                      {"TeamLeaderboardSeasonTitle_1", "{1}/{0} a"},
                      {"TeamLeaderboardSeasonTitle_2", "{1}/{0} b"},
                      {"ActTarget_Consume", "{1} {0}"},
                      {"JFK", "S{0}, {1}"},
                      {"Killed", "{0} > {1}"},
                      {"Crashed", "{0}down"},
                      {"OnlinePage_0", "World"}});
  const auto item = New<RepositoryCfgRes>();
  item->id = "DJ_25";
  item->effectDuration = 90;
  // The 9th takes the season's first title and the 10th the second. CZS fills {0} with Diamond and
  // {1} with 250. Names and messages lose their tags, and a line break, even one written as
  // backslash and n, becomes a blank. Without a killer's name the text Crashed is taken in place
  // of Killed.
  const std::pair<std::string, const char*> cases[] = {
      {L::GetRewardDes("DJ_21"), "Attack 30\u00A0m"},
      {L::GetRewardDes("DJ_23"), "Attack 2\u00A0h"},
      {L::GetRewardDes("DJ_25"), "Attack 4\u00A0h"},
      {L::GetItemDes(item), "Armor 1\u00A01m 30\u00A0s"},
      {L::GetSeasonTime("2019-03-09 10:00:00"), "03/2019 a"},
      {L::GetSeasonTime("2019-03-10 10:00:00"), "03/2019 b"},
      {L::GetComSumName("CZS", 250), "250 Diamond"},
      {L::GetRewardName("S2_30"), "S2, 30"},
      // Tags in names would colour the rest of the line, and line breaks would end it.
      {L::GetKillInfo("<size=9>Bob", "E\\nve", true, false, true),
       "<color=#5CBFF7FF>Bob</color> > <color=#FB7777FF>E ve</color>"},
      {L::GetKillInfo("", "Eve", true, false, true), "<color=#FB7777FF>Eve </color>down"},
      {L::GetCommandInfo("Bob", 0), "<color=#5CBFF7FF>Bob:</color>Commands_1"},
      {L::GetBroadcastChatMsg("Bob", "<b>hi\nyou", "world"),
       "<color=#FAB73CFF>[World]</color><color=#AAC5CCFF>Bob</color>:hi you"},
  };
  for (const auto& [text, expected] : cases) CHECK(text == expected);
}
