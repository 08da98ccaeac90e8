#include "ui/social/teams/Team_MyPage.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamEtcProfile.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

constexpr int kMorePlaces = 10;

void Team_MyPage::OnCreate() {
  Team_TeamPage::OnCreate();
  _maxTeamCount = CfgDataCollection::Get<MiscCfgData>()->Get("MaxTeamMembers", 0);
  Title = LanguageManager::GetValue("MyTeam");
}

void Team_MyPage::OnRefresh() {
  if (IsOpen()) OnBringIn();
}

void Team_MyPage::OnBringIn() {
  Team_TeamPage::OnBringIn();
  const auto team = ProfileMgr::Get<TeamProfile>();
  EditVisible = RequestVisible = team->CanEditTeam(UserProfile::Inst()->id);
  UpgradeVisible = EditVisible && team->TeamCount < _maxTeamCount;
  Messenger::Broadcast("MSG_PageBringIn", "Team_MyPage");
  ClusterMarkVisible = !UIMark::MarkManager::Inst()->CheckIfMarkClicked("Team", "cluster");
}

void Team_MyPage::OnEnable() {
  Team_TeamPage::OnEnable();
  Messenger::AddListener("TeamProfileUpdate", WhileEnabled(&Team_MyPage::OnRefresh));
}

/// The player may have left, or was thrown out while one of the team's dialogs was open.
void Team_MyPage::OnUserProfileUpdate() {
  if (!UserProfile::Inst()->InTeam()) PageMgr::ShowBasePage("Team_SearchPage");
}

// ---------------------------------------------------------------- more places

void Team_MyPage::OnTapUpgrade() {
  const int places = ProfileMgr::Get<TeamProfile>()->TeamCount + kMorePlaces;
  if (_maxTeamCount < places) return;
  const std::string key = "UpgradeTeamTo" + std::to_string(places) + "Cost";
  _upgradeCost = ResCost(CfgDataCollection::Get<MiscCfgData>()->Get(key, std::string()));
  if (_upgradeCost.IsFree()) return;  // there is no price for it
  const List values{_upgradeCost.CostValue, LocalizeUtils::GetResDetails(_upgradeCost.CostType), places};
  ConfirmPage::Show(
      "UpgradeTeamScaleTitle", LanguageManager::GetValue("UpgradeTeamScaleConfirm", values), "Cancel", nullptr, "Ok",
      [self = Ref(this), places] { self->Enlarge(places); }, true, true,
      PageParam::Hash("pageName", "Team_UpgradePage", "CostType", _upgradeCost.CostType, "CostValue",
                      _upgradeCost.CostValue));
}

void Team_MyPage::Enlarge(int places) const {
  if (!ResHelper::IsResEnough(_upgradeCost, false)) {
    PageMgr::ShowPopPage("PopPage_NeedMoreMoney",
                         PageParam::Hash("missingResId", "diamond", "missingResAmt", _upgradeCost.CostValue, "handle",
                                         Value(), "failHandle", Value()));
    return;
  }
  Client::Request("UpdateTeamScale", {places}).Then([places, cost = _upgradeCost](const JsonRPCResult& result) {
    if (!result.Success()) return;
    TipsMar::Create(LanguageManager::GetValue("TeamExpanded", places));
    ShowOwnTeam();
    GA::GameAnalysis::GA_UpgradeTeam(cost);
  });
}

// ---------------------------------------------------------------- leaving

void Team_MyPage::OnTapLeave() {
  const auto& limits = CfgDataCollection::Get<MiscCfgData>();
  const double wait = ProfileMgr::Get<TeamEtcProfile>()->IsNewbie() ? limits->Get("NewbieLeaveTeam", 8) * 60
                                                                    : limits->Get("LeaveTeam", 8) * 3600;
  using Tarn::TimeFormatter;
  std::string time = TimeFormatter::FormatTime(wait, TimeFormatter::TimeUnitType::t1);
  UIDataUtils::GetColorText(time, "tintBlue");
  ConfirmPage::Warn("LeftTeam", LanguageManager::GetValue("ConfirmLeftTeam", time, ""), "Ok", [] {
    Client::Request("LeftTeam").Then([](const JsonRPCResult& result) {
      if (result.Success()) MessageHandler::Inst()->TeamMessageHandler->Clear();
    });
  });
}

// ---------------------------------------------------------------- other taps

void Team_MyPage::OnTapEdit() { PageMgr::ShowPopPage("Team_EditPage"); }
void Team_MyPage::OnTapRequest() { PageMgr::ShowPopPage("Team_JoinRequestPage"); }
void Team_MyPage::OnTapGift() { PageMgr::ShowPopPage("Team_GiftPage"); }
void Team_MyPage::OnTapInfo() {
  PageMgr::ShowPopPage("PopPage_InfoWithPoints", PageParam::Hash("title", LanguageManager::GetValue("Introduction"),
                                                                 "msg", LanguageManager::GetValue("TeamHonorIntro")));
}
void Team_MyPage::OnTapCluster() {
  Team_TeamPage::OnTapCluster();
  if (!ClusterMarkVisible) return;
  UIMark::MarkManager::Inst()->SetMarkClicked("Team", "cluster");
  ClusterMarkVisible = false;
}
void Team_MyPage::OnTapReturn() { Return("MainPage"); }

}  // namespace TarnGUI
