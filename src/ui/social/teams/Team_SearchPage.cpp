#include "ui/social/teams/Team_SearchPage.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "messaging/TeamEtcProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/social/teams/Team_TeamPage.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a team

void TeamItem::Update(const TeamProfile& team) {
  _teamId = team.id;
  TeamName = team.TeamName;
  TeamAvatar = team.TeamAvatar;
  TeamType = LocalizeUtils::GetTeamType(static_cast<int>(team.TeamType));
  TeamMemberValue = LocalNumbers::Format("{0}/{1}", team.TeamMemberCount, team.TeamCount);
  HonorValue = team.TotalHonorValue;
  BgIcon = UIDataUtils::GetListItemBgIcon(PositionIndex, false);
  Visible = true;
}

void TeamItem::Click() { Team_TeamPage::ShowTeam(_teamId, false); }

// ---------------------------------------------------------------- opening

static int MostMembers() { return CfgDataCollection::Get<MiscCfgData>()->Get("MaxTeamMembers", 0); }

void Team_SearchPage::OnCreate() { Title = LanguageManager::GetValue("SearchTeamTitle"); }

void Team_SearchPage::OnRefresh() {
  _memberMin = Param.GetInt("MinMember", _memberMin);
  _memberMax = Param.GetInt("MaxMember", _memberMax);
  _minHonorValue = Param.GetInt("MinHonorValue", _minHonorValue);
  _canJoinOnly = Param.Get("CanJoinOnly", _canJoinOnly);
  IsFiltered = _canJoinOnly || _memberMin > 1 || _memberMax < MostMembers() || _minHonorValue > 0;
  Teams& shown = _isRecommend ? _recommendTeams : _searchTeams;
  FilterSearchTeams(shown, _canJoinOnly, _minHonorValue, _memberMin, _memberMax);
  UpdateTeamList(shown, _isRecommend);
}

void Team_SearchPage::OnBringIn() {
  CoverHall();
  _canJoinOnly = false;
  _memberMin = 1;
  _memberMax = MostMembers();
  _minHonorValue = 0;
  IsFiltered = false;
  CallWhileOpen(&Team_SearchPage::CheckLeftTime, 1, 1);
  CheckLeftTime();
  _recommendPage = 1;
  GetRecommendTeams(1, false);
  Messenger::Broadcast("MSG_PageBringIn", "Team_SearchPage");
}

void Team_SearchPage::OnDismiss() {
  if (IsFiltered) _recommendTeams.clear();  // it lacks the teams that the filters have removed
  Param.Clear();
}

// ---------------------------------------------------------------- the list

void Team_SearchPage::FilterSearchTeams(Teams& teams, bool canJoinOnly, int minHonorValue, int memberMin,
                                        int memberMax) const {
  std::erase_if(teams, [&](const Ref<TeamProfile>& team) {
    return (canJoinOnly && team->TeamType != TeamTypeEnum::TeamType_Allow) || team->TotalHonorValue < minHonorValue ||
           (memberMin > 1 && team->TeamMemberCount < memberMin) || team->TeamMemberCount > memberMax ||
           team->InBlackList(UserProfile::Inst()->id);
  });
}

/// Teams with the most honour come first.
static Team_SearchPage::Teams ParseTeams(const Value& list, bool filterBlackList) {
  Team_SearchPage::Teams teams;
  for (const Value& from : list.Items()) {
    if (!from.IsDictionary()) continue;
    const auto team = New<TeamProfile>();
    team->LoadTeam(from, -1);
    if (!filterBlackList || !team->InBlackList(UserProfile::Inst()->id)) teams.push_back(team);
  }
  std::ranges::stable_sort(teams, std::greater(), &TeamProfile::TotalHonorValue);
  return teams;
}

void Team_SearchPage::GetRecommendTeams(int page, bool forceUpdate) {
  if (!forceUpdate && !_recommendTeams.empty()) return UpdateTeamList(_recommendTeams, true);
  Client::Request("GetCanJoinedTeams", {page}).Then([self = Ref(this)](const JsonRPCResult& result) {
    if (!result.Success()) return;
    self->_recommendTeams = ParseTeams(result["CanJoinedTeams"], true);
    self->UpdateTeamList(self->_recommendTeams, true);
  });
}
void Team_SearchPage::OnTapChangeBatch() { GetRecommendTeams(++_recommendPage, true); }

void Team_SearchPage::OnTapSearch() {
  if (SearchText.Value.empty()) return TipsMar::Create("SearchTip", TipsType::Warning);
  SearchResultHeader = LanguageManager::GetAddColonValue("SearchResultLabel", AppendPos::Rear);
  const List values{SearchText.Value, _minHonorValue, _memberMin, _memberMax, _canJoinOnly ? 1 : 0};
  Client::Request("SearchTeam", values).Then([self = Ref(this)](const JsonRPCResult& result) {
    if (!result.Success()) return;
    self->_searchTeams = ParseTeams(result["SeachedTeams"], false);
    self->UpdateTeamList(self->_searchTeams, false);
  });
}

void Team_SearchPage::UpdateTeamList(const Teams& teams, bool isRecommend) {
  int count = 0;
  for (const auto& team : teams) UIBindingHelper::GetItem(count++, TeamList)->Update(*team);
  for (int i = count; i < TeamList.Count(); i++) TeamList.GetItem(i)->Visible = false;
  if (scroll) scroll->SetPosition(1, 1);
  ScrollViewPosition = 0;
  _isRecommend = isRecommend;
  FoundCount = isRecommend ? "" : LocalNumbers::Text(count);
  if (count > 0) {
    SearchResultLabel = "";
  } else if (IsFinishedBringIn()) {
    SearchResultLabel = LanguageManager::GetValue(isRecommend ? "RecommendTeamNotExist" : "SearchTeamNotExist");
  }
}

// ---------------------------------------------------------------- founding one, and the way out

void Team_SearchPage::CheckLeftTime() {
  int64_t left;
  CanCreateTeam = ProfileMgr::Get<TeamEtcProfile>()->CanJoinOrCreatTeam(left);
  if (CanCreateTeam) {
    CreateText = LanguageManager::GetValue("CreateTeam");
    return CancelCalls(&Team_SearchPage::CheckLeftTime);
  }
  using Tarn::TimeFormatter;
  const auto time = TimeFormatter::FormatTime(static_cast<double>(left), TimeFormatter::TimeUnitType::t3);
  CreateText = LanguageManager::GetValue("CreateTimeLeft", "<color=#38D5FEFF>" + time + "</color>");
}

void Team_SearchPage::OnTapCreateTeam() {
  if (!CanCreateTeam) return TipsMar::Create("CanNotCreatTeamTip", TipsType::Warning);
  PageMgr::ShowPopPage("Team_CreatePage");
}
void Team_SearchPage::OnTapAdvanceSearch() {
  PageMgr::ShowPopPage("Team_AdvancedSearchPage",
                       PageParam::Hash("MinMember", _memberMin, "MaxMember", _memberMax, "MinHonorValue",
                                       _minHonorValue, "CanJoinOnly", _canJoinOnly));
}
void Team_SearchPage::OnTapReturn() {
  if (IsFinishedBringIn()) PageMgr::ShowBasePage("MainPage");
}

}  // namespace TarnGUI
