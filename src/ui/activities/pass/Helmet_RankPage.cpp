#include "ui/activities/pass/Helmet_RankPage.h"

#include "activities/GoldenHelmetProfile.h"
#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "ui/UIDataUtils.h"
#include "ui/activities/pass/GoldenHelmetPage.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/PageHepler.h"

namespace TarnGUI {

enum Tab { Global = 0, Friends = 1, Team = 2 };

void HelmetRankContext::OnTapAvatar() {
  if (IsMy) return;
  BubbleManager::Inst()->Show(
      "ViewPlayerBubble", BubbleDirection::Right,
      PageParam::Hash("playerId", playerId, "userAlias", UserName.Value, "teamId", teamId, "showFriendBtn", true));
}

void Helmet_RankPage::OnBringIn() { ShowTab(Global); }
void Helmet_RankPage::OnNewPeriod() { ShowTab(ActiveIndex); }

void Helmet_RankPage::ShowTab(int index) {
  CheckProfileUpdate();
  InitMyData();
  OnTapBtn({index});
}

/// With a new ticket or score the player may have another place, so the rankings are fetched again.
void Helmet_RankPage::CheckProfileUpdate() {
  const auto profile = ProfileMgr::Get<GoldenHelmetProfile>();
  const int ticket = profile->GetTicket(), score = profile->GetCurrentScore();
  if (ticket != lastTicket || score != lastScore) GoldenHelmetPage::ForgetRankings();
  lastTicket = ticket;
  lastScore = score;
}

void Helmet_RankPage::InitMyData() {
  const auto user = UserProfile::Inst();
  MyData->UserName = user->UserAlias;
  MyData->Avatar = user->UserAvatar();
  MyData->Level = user->Level;
  MyData->HelmetLevel = CfgDataCollection::Get<GoldenHelmetCfgData>()->GetLevel(lastScore);
  MyData->GoldUnlock = lastTicket > 0;
  MyData->IsMy = true;
}

// ---------------------------------------------------------------- the three rankings

void Helmet_RankPage::OnTapBtn(const List& parameters) {
  if (parameters.empty()) return;
  ActiveIndex = parameters[0].To(0);
  RequestData();
}
void Helmet_RankPage::RequestData() {
  const auto profile = ProfileMgr::Get<GoldenHelmetRankProfile>();
  // Until a ranking has arrived, the last one stays: an empty list would say that the player has no place.
  switch (ActiveIndex) {
    case Global:
      return GoldenHelmetPage::globalRequested ? RefreshList(profile->GetTopPlayers())
                                               : profile->RequestGetTopPlayers();
    case Friends:
      return GoldenHelmetPage::friendRequested ? RefreshList(profile->GetFriends()) : profile->RequestGetFriends();
    case Team:
      return GoldenHelmetPage::teamRequested ? RefreshList(profile->GetTeamates()) : profile->RequestGetTeammates();
  }
}

// A ranking that comes late is shown when its tab is selected.
void Helmet_RankPage::RefreshGlobalList(const Players& list) {
  GoldenHelmetPage::globalRequested = true;
  if (ActiveIndex == Global) RefreshList(list);
}
void Helmet_RankPage::RefreshFriendList(const Players& list) {
  GoldenHelmetPage::friendRequested = true;
  if (ActiveIndex == Friends) RefreshList(list);
}
void Helmet_RankPage::RefreshTeamList(const Players& list) {
  GoldenHelmetPage::teamRequested = true;
  if (ActiveIndex == Team) RefreshList(list);
}

void Helmet_RankPage::RefreshList(const Players& list) {
  constexpr int kNoRank = 999;
  const auto isMe = [me = UserProfile::Inst()->id](const auto& player) { return player->id == me; };
  const auto me = std::ranges::find_if(list, isMe);
  InRank = me != list.end();
  MyData->Rank = InRank ? (*me)->Rank : kNoRank;
  MyData->RankIcon = UIDataUtils::GetRankIcon(MyData->Rank);

  int count = 0;
  for (const auto& player : list) {
    const auto row = UIBindingHelper::GetItem(count, RankList);
    row->playerId = player->id;
    row->teamId = ActiveIndex == Team ? 0 : player->TeamId;
    row->Rank = player->Rank;
    row->RankIcon = UIDataUtils::GetRankIcon(player->Rank);
    row->IsMy = isMe(player);
    row->BgIcon = UIDataUtils::GetListItemBgIcon(count++, row->IsMy);
    row->Avatar = player->Avatar;
    row->UserName = player->UserAlias;
    row->Level = CfgDataCollection::Get<ExpCfgData>()->GetLevel(player->Exp);
    row->HelmetLevel = player->HelmetLevel;
    row->GoldUnlock = player->Ticket > 0;
  }
  PageHepler::RemoveMoreoutItem(count, RankList);
  if (loopItemWrapper) loopItemWrapper->SetMaxIndex(count);
  if (scroll) scroll->SetPosition(1, 1);
}

}  // namespace TarnGUI
