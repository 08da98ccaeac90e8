#include "ui/social/ranks/TopTeamPage.h"

#include "activities/SeasonProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/social/ranks/PlayerBoards.h"
#include "ui/social/teams/Team_TeamPage.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a row

void TeamMedalItem::OnTapItem() { Team_TeamPage::ShowTeam(teamId, true); }

// ---------------------------------------------------------------- opening and closing

/// Reads the teams, sorted by rank. Entries without an id are damaged, and left out.
static std::vector<TeamLeaderboard> ReadTeams(const Value& list) {
  std::vector<TeamLeaderboard> teams;
  for (const Value& entry : list.Items()) {
    const Dictionary& from = entry.Entries();
    if (from.GetInt("id") == 0) continue;
    teams.push_back({.TeamId = from.GetInt("id"),
                     .TeamName = InputFilter::FromOthers(from["TN"].Text()),
                     .TeamAvatar = from["TA"].Text(),
                     .Rank = from.GetInt("Rank"),
                     .HonorValue = from.GetInt("HV"),
                     .Teamcount = from.GetInt("TC"),
                     .TeamMemberCount = from.GetInt("TMC")});
  }
  std::ranges::stable_sort(teams, {}, &TeamLeaderboard::Rank);
  return teams;
}

void TopTeamPage::OnBringIn() {
  SeasonTime = LocalizeUtils::GetSeasonTime(ProfileMgr::Get<SeasonProfile>()->StartAt);
  CallWhileOpen(&TopTeamPage::SetLimitTime, 0, 1);
  GetTopTeamInfo();
  if (scroll) scroll->SetPosition(1, 1);
  MyRank = "";
  IsNotListed = true;
}
void TopTeamPage::GetTopTeamInfo() { Load("GetSeasonTopTeams"); }
void TopTeamPage::OnNewPeriod() { OnBringIn(); }
void TopTeamPage::SetLimitTime() {
  SeasonLeftTime = TopPlayerPage::TimeLeft();
  HasReward = ProfileMgr::Get<SeasonProfile>()->HasTeamSeasonReward();
}

// ---------------------------------------------------------------- the ranking

void TopTeamPage::Read(const Dictionary& reply) {
  const auto teams = ReadTeams(reply["TopTeams"]);
  if (!teams.empty()) ShowTeams(teams);
}

void TopTeamPage::ShowTeams(const std::vector<TeamLeaderboard>& teams) {
  constexpr int kMedalPlaces = 3;
  Ref<TeamMedalItem> own;
  int count = 0;
  for (const TeamLeaderboard& team : teams) {
    const auto row = UIBindingHelper::GetItem(count, ItemList);
    row->IsMy = team.TeamId == UserProfile::Inst()->TeamId;
    if (row->IsMy) own = row;
    row->BgIcon = UIDataUtils::GetListItemBgIcon(count++, row->IsMy);
    row->IsFront = team.Rank <= kMedalPlaces;
    row->RankIcon = UIDataUtils::GetRankIcon(team.Rank);
    row->Rank = team.Rank;
    row->TeamIcon = team.TeamAvatar;
    row->TeamName = team.TeamName;
    row->MedalNum = team.HonorValue;
    row->PlayerNum = LocalNumbers::Format("{0}/{1}", team.TeamMemberCount, team.Teamcount);
    row->teamId = team.TeamId;
    row->IsOut = true;
  }
  SetMyRank(own);
  if (loopItemWrapper) loopItemWrapper->SetMaxIndex(count);
  for (; count < ItemList.Count(); count++) ItemList.GetItem(count)->IsOut = false;
}

void TopTeamPage::SetMyRank(const Ref<TeamMedalItem>& own) {
  IsNotListed = !own;
  if (!own) {
    MyRank = LanguageManager::GetValue(UserProfile::Inst()->InTeam() ? "NotListed" : "NotAdmittedToTheTeam");
    return;
  }
  IsFront = own->IsFront.GetValue();
  RankIcon = own->RankIcon.GetValue();
  Rank = own->Rank.GetValue();
  TeamIcon = own->TeamIcon.GetValue();
  TeamName = own->TeamName.GetValue();
  PlayerNum = own->PlayerNum.GetValue();
  MedalNum = own->MedalNum.GetValue();
}

void TopTeamPage::DetailInfo() { PageMgr::ShowPopPage("PopPage_TopTeamInfo"); }
void TopTeamPage::ClickReward() { ProfileMgr::Get<SeasonProfile>()->ReceiveTeamSeasonReward(); }

}  // namespace TarnGUI
