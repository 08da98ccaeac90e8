#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "hangar/Han.h"
#include "hangar/airfield/AirportFleet.h"
#include "hangar/tutorials/HangarTutorialPage.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "messaging/GiftMsgProfile.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamProfile.h"
#include "net/realtime/RealtimePlugin.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/lobby/MainPage.h"
#include "ui/marks/MarkManager.h"
#include "ui/modes/BattleTips.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

// What the controls of the main page do.

namespace TarnGUI {

static Ref<UIMark::MarkManager> Marks() { return UIMark::MarkManager::InstAC(); }

void MainPage::Leave(const std::string& page, const PageParam& param) {
  ExitMe([=, this] {
    if (!PageMgr::ShowBasePage(page, param)) EnterMe();
  });
}

// ---------------------------------------------------------------- the player, money and settings

void MainPage::OnTapAvatar() {
  ExitMe([] { PageMgr::ShowPopPage("PopPage_Profile"); });
}
void MainPage::OnTapStore() {
  ExitMe([] { PageHepler::RedircetToPage(PageHepler::ShopDiamonds); });
}
void MainPage::OnTapLevelBubble() {
  BubbleManager::Inst()->Show("GeneralBubble", BubbleDirection::Bottom,
                              PageParam::Hash("title", LanguageManager::GetValue("TapTipExpTitle"), "msg",
                                              LanguageManager::GetValue("TapTipExp"), "bodyOffset", glm::vec2(0, -15)));
}
void MainPage::OnTapBoost() { PageMgr::ShowPopPage("PopPage_Boost"); }
void MainPage::OnTapSettings() { PageMgr::ShowPopPage("PopPage_Setting"); }

void MainPage::OnTapInviteMessage() {
  const auto& invitations = MessageHandler::Inst()->BattleInviteMessageHandler->Msgs();
  auto& gifts = ProfileMgr::Get<GiftMsgProfile>()->GetMsgQueue();
  if (!invitations.empty()) {
    PageMgr::ShowPopPage("PopPage_BattleInvitePage", PageParam::Hash("Msg", invitations.front()));
  } else if (!gifts.empty() && PageMgr::ShowPopPage("PopPage_GiftMsg", PageParam::Hash("Msg", gifts.front()))) {
    gifts.pop_front();
  }
}

// ---------------------------------------------------------------- events

void MainPage::OnTapGoldHelmet() {
  Marks()->SetMarkClicked("MainPage", "helmet");
  Leave("GoldenHelmetPage", PageParam::Hash("Index", 0));
}
void MainPage::OnTapSevenDays() {
  PageMgr::ShowPopPage("NewbiePage");
  Marks()->SetMarkClicked("MainPage", "newbie");
}
void MainPage::OnTapFirstCharge() {
  PageMgr::ShowPopPage("FirstPayPage");
  Marks()->SetMarkClicked("MainPage", "FirstCharge");
}
void MainPage::OnTapSignIn() { PageMgr::ShowPopPage("DailySignPage"); }
void MainPage::OnTapOA() { PageMgr::ShowPopPage("DailyFilexiblePage"); }

// ---------------------------------------------------------------- the bar of functions

void MainPage::OnTapLucky() {
  ExitMe([] { PageHepler::RedircetToBasePage("LuckyChestPage", "MainPage", "", "", "", PageParam::Hash("index", 0)); });
}
void MainPage::OnTapRepository() { Leave("RepositoryPage"); }

void MainPage::OnTapTeam() {
  if (UserProfile::Inst()->InTeam()) {
    Leave("Team_MyPage", PageParam::Hash("TeamProfile", ProfileMgr::Get<TeamProfile>()));
  } else {
    Leave("Team_SearchPage");
  }
  Marks()->SetMarkClicked("MainPage", "team");
}

void MainPage::ShowRefitPage() {
  if (!GameFuncMgr::IsEquipmentUnlocked()) return TutorialMgr::StopWork();
  Leave("RefitPage", PageParam::Hash("Index", 1));
  Marks()->SetMarkClicked("MainPage", "refit");
  // Nothing else can be touched until the next page is there.
  const auto guide = FindPage<HangarTutorialPage>();
  if (TutorialMgr::IsWork() && guide && guide->Shown) guide->BlockFullScreen();
}

void MainPage::OnTapTask() {
  if (!GameFuncMgr::IsTaskUnlocked()) return;
  Leave("TaskPage", PageParam::Hash("Index", 1));
  Marks()->SetMarkClicked("MainPage", "task");
}
void MainPage::OnTapFriend() {
  Leave("FriendPage");
  Marks()->SetMarkClicked("MainPage", "friend");
}
void MainPage::OnTapRank() { Leave("RankPage", PageParam::Hash("useLastBtn", false)); }
void MainPage::OnTapMuseum() { AirportFleet::EnterAirportFleet_MyFleet(); }

// ---------------------------------------------------------------- the plane on the stand

void MainPage::OnTapBuyPlane() {
  PageMgr::ShowPopPage("Hypermarket_Plane_BuyPage",
                       PageParam::Hash("planeId", Han::Inst()->CurrentPlaneId, "costId", currentCostId, "price",
                                       CurrentPlaneCostVal.GetValue(), "fromBasePage", "MainPage"));
}

void MainPage::OnTapLockPlane() {
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(Han::Inst()->CurrentPlaneId);
  if (!plane) return;
  const char* condition = plane->UnlockType == PlaneUnlockType::level     ? "UnlockCond_level"
                          : plane->UnlockType == PlaneUnlockType::starNum ? "UnlockCond_star"
                          : plane->UnlockType == PlaneUnlockType::medal   ? "UnlockCond_medal"
                                                                          : nullptr;
  if (condition) TipsMar::Create(LanguageManager::GetValue(condition, plane->UnlockArg), TipsType::Warning);
}

// ---------------------------------------------------------------- the ways into battle

void MainPage::OnTapFight() {
  TweenFightArea();
  for (const char* mode : {"Group", "Single", "Rank", "Act", "FreeFight"}) Marks()->RefreshMark("GameMode", mode);
}

void MainPage::OnTapActMode() {
  Marks()->RefreshMark("GameMode", "Act", false);
  if (BattleTips::MayMeetOthers()) Leave("REALTIME_ACTPage");
}
void MainPage::OnTapRankMode() {
  UIMark::MarkManager::SetGameRankChecked();
  Marks()->RefreshMark("GameMode", "Rank", false);
  if (BattleTips::MayMeetOthers()) Leave("REALTIME_VERPage");
}
void MainPage::OnTapSingleMode() {
  Leave("SingleModePage");
  UIMark::MarkManager::SetGameSingleChecked();
  Marks()->RefreshMark("GameMode", "Single", false);
}

void MainPage::OnTapReturnGroup() { PageMgr::ShowBasePage("GroupRoomPage"); }
void MainPage::OnTapTeamMode() {
  RealtimeHelper::GroupAutoMatch().Then(Action<GroupResult>(this, &MainPage::ShowGroup));
}
void MainPage::OnTapFreeFight() {
  RealtimeHelper::FreeFightMatch().Then(Action<GroupResult>(this, &MainPage::ShowGroup));
}
void MainPage::ShowGroup(GroupResult result) {
  // A player who is already in a group gets no second one, but returns to his own.
  result.Success || RealtimePlugin::Group ? Leave("GroupRoomPage") : PageHepler::ShowDisconnectPage();
}

}  // namespace TarnGUI
