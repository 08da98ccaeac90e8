#include "hangar/tutorials/GuideStep.h"

#include "engine/type/Error.h"
#include "hangar/tutorials/GuideTargets.h"

using enum HangarGuideState;
using Targets = GuideTargets;

static GuideStep Say(HangarGuideState state, const char* text, const char* record, HangarGuideState next,
                     float pause = 0) {
  return {.State = state, .Text = text, .Pause = pause, .Until = "answer", .Record = record, .Next = next};
}
static GuideStep Tap(HangarGuideState state, const char* control, std::string_view until, const char* record,
                     HangarGuideState next, float rest = 0) {
  return {.State = state, .Control = control, .Until = until, .Rest = rest, .Record = record, .Next = next};
}
static GuideStep Tap(HangarGuideState state, Ref<Box> (*find)(), std::string_view until, const char* record,
                     HangarGuideState next, float pause = 0) {
  return {.State = state, .FindControl = find, .Pause = pause, .Until = until, .Record = record, .Next = next};
}
static GuideStep Wait(HangarGuideState state, std::string_view until, const char* record, HangarGuideState next,
                      float rest = 0) {
  return {.State = state, .Until = until, .Rest = rest, .Record = record, .Next = next};
}

constexpr const char *kFight = "MainPage.fightBtn", *kAlone = "MainPage.singleBtn",
                     *kActivities = "MainPage/Canvas2/BottomAnchor/Bottom/Up/FightTweenArea/ActMode",
                     *kRanked = "MainPage/Canvas2/BottomAnchor/Bottom/Up/FightTweenArea/RankMode",
                     *kTeam = "MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Team",
                     *kFriends = "MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Friend",
                     *kChat = "MainPage/Canvas2/BottomAnchor/Bottom/Up/ChatArea/Btn_Chat",
                     *kStore = "MainPage/Canvas1/Top/Economy/Store";
constexpr std::string_view kModes = "in SinglePersonModeSelectionPage", kActivityModes = "in REALTIME_ACTSubPage",
                           kModeInfo = "in PopPage_ACTInfo";

// Texts for the analysis are those that its servers know.
static const GuideStep kSteps[] = {
    // ---- the first plane, a name, and a battle
    Wait(Sa00_InitGuideStage1, "", nullptr, Sa01_DialogGetGoldAndDiamond),
    Say(Sa01_DialogGetGoldAndDiamond, "tHint_welcomeHangar", "23.点击领取注册奖励", Sa02_WaitEnterPurchasePlanePage),
    Tap(Sa02_WaitEnterPurchasePlanePage, kFight, "in Hypermarket_Plane_BuyPage", "24.主界面点击购买飞机",
        Sa03_WaitPurchasePlane),
    Tap(Sa03_WaitPurchasePlane, "Hypermarket_Plane_BuyPage.buyBtn", "purchase", nullptr,
        Sa04_WaitPurchasePlaneComplete),
    Wait(Sa04_WaitPurchasePlaneComplete, "gone Hypermarket_Plane_BuyPage", "25.飞机弹框中点击购买",
         Sa05_DialogChangeName, 1),
    Say(Sa05_DialogChangeName, "tHint_changeName", "26.提示取名点击继续", Sa06_WaitChangeName),
    Say(Sa06_WaitChangeName, nullptr, "27.输入游戏名点击确认", Sa07_DialogToFight),
    Say(Sa07_DialogToFight, "tHint_useNewPlaneToFight", "28.熟悉战机提示框点击继续", Sa08_WaitTapFlyBtn),
    Tap(Sa08_WaitTapFlyBtn, kFight, "fly", "29.点击升空作战", Sa09_WaitTapSingleBtn),
    Tap(Sa09_WaitTapSingleBtn, kAlone, kModes, "30.点击生存模式", Sa10_WaitTapSurvivalBtn),
    Tap(Sa10_WaitTapSurvivalBtn, "SinglePersonModeSelectionPage.surviveBtn", "survival", "31.进入单人生存模式", None),

    // ---- a missile
    Wait(Sb01_InitGuideStage2, "", "32.完成生存回机库", Sb02_DialogPurchaseMissile),
    Say(Sb02_DialogPurchaseMissile, "tHint_rentSeniorWeapon", "34.购买武器提示框点击继续", Sb03_WaitEnterMissilePage),
    Tap(Sb03_WaitEnterMissilePage, "MainPage.missileBtn", "in WeaponPage", "35.点击导弹按钮", Sb04_WaitPurchaseMissile,
        0.5f),
    Tap(Sb04_WaitPurchaseMissile, &Targets::MissilePrice, "in PopPage_BuyWeapon", "36.点击购买计算王导弹",
        Sb05_WaitConfirmPurchaseMissile),
    Tap(Sb05_WaitConfirmPurchaseMissile, "PopPage_BuyWeapon.buyBtn", "out PopPage_BuyWeapon", "37.武器弹框中点击购买",
        Sb06_DialogPurchaseComplete1),
    Say(Sb06_DialogPurchaseComplete1, "tHint_rentCompleted", "38.成功购买提示框点击继续", Sb07_DialogPurchaseComplete2,
        1.5f),
    Say(Sb07_DialogPurchaseComplete2, "tHint_rentNoAmountLimit", "39.数量限制提示框点击继续",
        Sb08_WaitBackToHangeFromWeapon),
    Tap(Sb08_WaitBackToHangeFromWeapon, "WeaponPage/Top/Btn_Return", "out WeaponPage", "40.武器界面返回机库", None),

    // ---- an engine
    Wait(Sc01_InitGuideStage3, "answer", nullptr, Sc02_DialogUnlock),
    Say(Sc02_DialogUnlock, "tHint_unlockEquipCreate", "51.解锁研发提示框点击继续", Sc03_WaitEnterEquipPage),
    Tap(Sc03_WaitEnterEquipPage, "MainPage.refitBtn", "in Refit_EquipPage", "52.点击研发按钮", Sc04_WaitGetReward),
    Say(Sc04_WaitGetReward, "tHint_crystalPresent", "53.点击领取能量颗粒奖励", Sc05_DialogIntro),
    Say(Sc05_DialogIntro, "tHint_crystalIntro", "54.制造高级装备提示框点击继续", Sc06_WaitTapEquipment),
    Tap(Sc06_WaitTapEquipment, &Targets::FirstEquipment, "in PopPage_UpgradeEquipment", "55.点击轻量化引擎图标",
        Sc07_WaitConfirmCreate),
    Tap(Sc07_WaitConfirmCreate, "PopPage_UpgradeEquipment.createBtn", "created", "56.引擎弹框点击制造按钮",
        Sc08_DialogCongratulate),
    Say(Sc08_DialogCongratulate, "tHint_engineCreated", "57.制造成功弹框点击继续按钮", Sc09_DialogGetCrystal),
    Say(Sc09_DialogGetCrystal, "tHint_getCrystal", "58.击毁敌机将获得能量石奖励弹框点击继续", None),

    // ---- how to fight: alone, and against others with three planes
    Say(T1_01, "tHint_HowToGetExp", "41.战斗提示框点击继续", T1_02),
    Wait(T1_02, "fly", "42.点击升空作战", None),
    Say(T2_01, "tHint_IntroPvpMode1", "43.赛季勋章说明点继续", T2_02),
    Say(T2_02, "tHint_IntroPvpMode2", "44.排位匹配说明点继续", T2_03),
    Tap(T2_03, "REALTIME_VERSubPage/Modes/Viewport/Content/REALTIME_VERItem_2/SelectAirBtn", "open SelectPlanePage",
        "45.点选择战机", T2_04),
    Tap(T2_04, &Targets::FirstCard, "plane 1", "46.点选第一架战机", T2_05, 0.5f),
    Tap(T2_05, "SelectPlanePage/ShowArea/Plane/Plane2", "slot 1", "47.点第二个栏位", T2_06),
    Tap(T2_06, &Targets::SecondCard, "plane 2", "48.点选第二架战机", T2_07, 0.5f),
    Tap(T2_07, "SelectPlanePage/ShowArea/Plane/Plane3", "slot 2", "49.点第三个栏位", T2_08),
    Tap(T2_08, &Targets::ThirdCard, "plane 3", "50.点选第三架战机", None, 0.5f),

    // ---- the career
    Say(F1_01, "tHint_IntroUnlockCareer", "59.解锁生涯提示点继续", F1_02),
    Tap(F1_02, kFight, "fly", "60.点击升空作战", F1_03),
    Tap(F1_03, kAlone, kModes, "61.点击单人生涯模式", F1_04),
    Tap(F1_04, "SinglePersonModeSelectionPage/Modes/Viewport/Content/CareerModel", "in CareerModePage",
        "62.点击生涯模式", F1_05),
    Say(F1_05, "tHint_IntroCareerMode", "63.生涯模式说明点继续", None, 1),
    // ---- four against four
    Say(F2_01, "tHint_IntroUnlock4v4", "64.解锁团队生死战提示点继续", F2_02),
    Tap(F2_02, kFight, "fly", "65.点击升空作战", F2_03),
    Tap(F2_03, kRanked, "open REALTIME_VERPage", "66.点击排位模式", F2_04),
    Say(F2_04, "tHint_Intro4v4Mode", "67.团队生死战说明点继续", None, 1),
    // ---- teams
    Say(F3_01, "tHint_IntroUnlockTeam", "68.解锁战队提示点继续", F3_02),
    Tap(F3_02, kTeam, "in Team_MyPage, in Team_SearchPage", "69.点击战队图标", F3_03),
    Say(F3_03, "tHint_IntroTeam_1", "70.加入或新建战队提示点继续", F3_04, 1),
    Say(F3_04, "tHint_IntroTeam_2", "71.战队功能说明点继续", None),
    // ---- missions
    Say(F4_01, "tHint_IntroUnlockSingleMission", "72.解锁单人任务提示点继续", F4_02),
    Tap(F4_02, kFight, "fly", "73.点击升空作战", F4_03),
    Tap(F4_03, kAlone, kModes, "74.点击单人模式", F4_04),
    Tap(F4_04, "SinglePersonModeSelectionPage/Modes/Viewport/Content/MissionModel", "open LABS_NAVAL_BATTLEPage",
        "75.点击任务模式", F4_05),
    Say(F4_05, "tHint_IntroMissionMode_1", "76.任务模式说明点继续", F4_06, 1),
    Say(F4_06, "tHint_IntroMissionMode_2", "77.突袭任务提示点继续", None),
    // ---- friends
    Say(F5_01, "tHint_IntroUnlockFriend", "78.解锁好友提示点继续", F5_02),
    Tap(F5_02, kFriends, "in FriendPage", "79.点击好友图标", F5_03),
    Say(F5_03, "tHint_IntroFriend", "80.好友说明点继续", None, 1),
    // ---- battles for flags
    Say(F6_01, "tHint_IntroUnlockCFB", "81.解锁夺旗战提示点继续", F6_02),
    Tap(F6_02, kFight, "fly", "82.点击升空作战", F6_03),
    Tap(F6_03, kActivities, kActivityModes, "83.点击活动模式", F6_04),
    Tap(F6_04, &Targets::FlagBattle, kModeInfo, "84.点击夺旗战信息按钮", None, 0.5f),
    // ---- the chat with everybody
    Say(F7_01, "tHint_IntroUnlockWorldChat", "85.解锁团队生存竞赛提示点继续", F7_02),
    Tap(F7_02, kChat, "in Chat_WorldPage", "86.点击聊天图标", F7_03),
    Say(F7_03, "tHint_IntroWorldChat", "87.聊天说明点继续", None, 1),
    // ---- bases to defend
    Say(F8_01, "tHint_IntroUnlockBDB", "88.解锁基地保卫战提示点继续", F8_02),
    Tap(F8_02, kFight, "fly", "89.点击升空作战", F8_03),
    Tap(F8_03, kActivities, kActivityModes, "90.点击活动模式", F8_04),
    Tap(F8_04, &Targets::BaseDefence, kModeInfo, "91.点击基地保卫战信息按钮", None, 0.5f),
    // ---- the contest of teams
    Say(F9_01, "tHint_IntroUnlockTSC", "92.解锁团队生存竞赛提示点继续", F9_02),
    Tap(F9_02, kFight, "fly", "93.点击升空作战", F9_03),
    Tap(F9_03, kActivities, kActivityModes, "94.点击活动模式", F9_04),
    Tap(F9_04, &Targets::TeamContest, kModeInfo, "95.点击团队生存竞赛信息按钮", None, 0.5f),
    // ---- presents for others
    Say(FA_01, "tHint_IntroUnlockGive", "96.解锁商城赠送提示点继续", FA_02),
    Tap(FA_02, kStore, "in HypermarketPage", "97.点击商城按钮", FA_03),
    Tap(FA_03, &Targets::GiftTab, "in Give_PlanePage, in Give_CoatPage", "98.点击赠送按钮", FA_04, 0.5f),
    Say(FA_04, "tHint_IntroGive", "99.赠送说明点继续", None, 0.5f),
    // ---- races
    Say(FB_01, "tHint_IntroUnlockLevelRace", "100.解锁单人活动提示点继续", FB_02),
    Tap(FB_02, kFight, "fly", "101.点击升空作战", FB_03),
    Tap(FB_03, kAlone, kModes, "102.点击单人模式", FB_04),
    Say(FB_04, "tHint_IntroLevelRace", "103.活动模式说明点继续", None, 0.5f),
};

const GuideStep& GuideStep::Of(HangarGuideState state) {
  const auto* found = std::ranges::find(kSteps, state, &GuideStep::State);
  if (found == std::end(kSteps)) throw ArgumentError("The guide has no such step.");
  return *found;
}

bool GuideStep::EndsWith(std::string_view event) const {
  const size_t at = Until.find(event);
  return at != Until.npos && !event.empty() && (at + event.size() == Until.size() || Until[at + event.size()] == ',');
}
