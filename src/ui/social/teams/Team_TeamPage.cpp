#include "ui/social/teams/Team_TeamPage.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "hangar/Han.h"
#include "hangar/airfield/AirportFleet.h"
#include "messaging/TeamEtcProfile.h"
#include "server/calls/Client.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

bool Team_TeamPage::ShowOwnTeam() {
  if (!Han::Exist()) return false;
  PageMgr::ShowBasePage("Team_MyPage", PageParam::Hash("TeamProfile", ProfileMgr::Get<TeamProfile>()));
  return true;
}
void Team_TeamPage::ShowTeam(int teamId, bool isRankPage) {
  const auto show = [=](const char* page, const Ref<TeamProfile>& team) {
    PageMgr::ShowBasePage(page, PageParam::Hash("TeamProfile", team, "IsRankPage", isRankPage));
  };
  if (teamId == UserProfile::Inst()->TeamId) return show("Team_MyPage", ProfileMgr::Get<TeamProfile>());
  Client::Request("GetTeamInfo", {teamId}).Then([=](const JsonRPCResult& result) {
    const Value& team = result["RequestTeam"];
    if (!result.Success() || !team.IsDictionary() || !Han::Exist()) return;
    const auto profile = New<TeamProfile>();
    profile->LoadTeam(team, -1);
    show("Team_TeamPage", profile);
  });
}

void Team_TeamPage::OnCreate() {
  Title = LanguageManager::GetValue("SearchTeamTitle");
  if (scroll) scroll->Changed += {this, &Team_TeamPage::HideBubble};
}

void Team_TeamPage::OnBringIn() {
  const bool isNews = IsOpen();  // keep the list where it is, since the player is reading
  CoverHall();
  _teamProfile = Param.Get<Ref<TeamProfile>>("TeamProfile");
  IsFromRankPage = Param.Get("IsRankPage", false);
  if (!_teamProfile) return;
  UpdateTeamInfo(_teamProfile);
  UpdateMemberList(_teamProfile);
  JoinTeamVisible = !UserProfile::Inst()->InTeam() && GameFuncMgr::IsTeamUnlocked();
  if (JoinTeamVisible) {
    CallWhileOpen(&Team_TeamPage::CheckLeftTime, 1, 1);
    CheckLeftTime();
  }
  if (scroll && !isNews) scroll->SetPosition(1, 1);
}

void Team_TeamPage::OnDismiss() {
  Bubble->Visible = false;
  Param.Clear();
}

void Team_TeamPage::OnEnable() {
  Messenger::AddListener("UserProfileUpdated", WhileEnabled(&Team_TeamPage::OnUserProfileUpdate));
}

/// The team may have accepted the player meanwhile.
void Team_TeamPage::OnUserProfileUpdate() {
  const auto user = UserProfile::Inst();
  if (_teamProfile && user->InTeam() && user->TeamId == _teamProfile->id) ShowOwnTeam();
}

// ---------------------------------------------------------------- what it shows

void Team_TeamPage::UpdateTeamInfo(const Ref<TeamProfile>& teamProfile) {
  const TeamProfile& team = *teamProfile;
  TeamName = team.TeamName;
  TeamAvatar = team.TeamAvatar;
  TeamTag = team.TeamTag;
  TeamDesc = team.TeamDesc.empty() ? LanguageManager::GetValue("NoTeamDes") : team.TeamDesc;
  TeamHonorValue = team.TotalHonorValue;
  TeamRank = team.TeamRank > 0 ? LocalNumbers::Text(team.TeamRank) : LanguageManager::GetValue("NotRanked");
  TeamMemberValue = LocalNumbers::Format("{0}/{1}", std::ssize(team.TeamMembers), team.TeamCount);
  TeamRequire = team.TeamRequire;
  TeamType = LocalizeUtils::GetTeamType(static_cast<int>(team.TeamType));
}

/// The commander comes first, then each title by its honour.
void Team_TeamPage::UpdateMemberList(const Ref<TeamProfile>& teamProfile) {
  std::vector<Ref<TeamMember>> members;
  for (const auto& [id, member] : teamProfile->TeamMembers) {
    const bool hasTitle =
        member->TeamTitle > TeamTitleEnum::TITLE_NULL && member->TeamTitle <= TeamTitleEnum::TITLE_COMMANDER;
    if (hasTitle) members.push_back(member);
  }
  std::ranges::stable_sort(members, std::greater(),
                           [](const auto& member) { return std::pair(member->TeamTitle, member->HonorValue); });
  int count = 0;
  for (const auto& member : members) {
    const auto row = UIBindingHelper::GetItem(count++, MemberList);
    row->Update(this, member, count);
  }
  for (; count < MemberList.Count(); count++) MemberList.GetItem(count)->Visible = false;
}

// ---------------------------------------------------------------- joining

void Team_TeamPage::CheckLeftTime() {
  int64_t left;
  CanJoinTeam = ProfileMgr::Get<TeamEtcProfile>()->CanJoinOrCreatTeam(left);
  if (!CanJoinTeam) {
    using Tarn::TimeFormatter;
    const auto time = TimeFormatter::FormatTime(static_cast<double>(left), TimeFormatter::TimeUnitType::t3);
    JoinTeamText = LanguageManager::GetValue("JoinTimeLeft", "<color=#38D5FEFF>" + time + "</color>");
    return;
  }
  const bool hasAsked = _teamProfile->InPendingList(UserProfile::Inst()->id);
  JoinTeamText = LanguageManager::GetValue(hasAsked ? "AlreadyRequestJoinTeam" : "Join");
  CancelCalls(&Team_TeamPage::CheckLeftTime);
}

std::string Team_TeamPage::WhyNot() const {
  const auto user = UserProfile::Inst();
  if (!CanJoinTeam) return "CanNotJoinTeamTip";
  if (user->VSPoint < _teamProfile->TeamRequire) return "JoinTeamFailed_5";
  if (_teamProfile->IsFull()) return "JoinTeamFailed_3";
  if (_teamProfile->TeamType == TeamTypeEnum::TeamType_Closed) return "JoinTeamFailed_2";
  int64_t barred;
  if (!_teamProfile->InBlackList(user->id, barred)) return "";
  return LanguageManager::GetValue("JoinTeamFailed_4", barred / Tarn::TimeManager::SecondsPerDay);
}

void Team_TeamPage::OnTapJoin() {
  const std::string refusal = WhyNot();
  if (!refusal.empty()) return TipsMar::Create(refusal, TipsType::Warning);
  Client::Request("RequestJoinTeam", {_teamProfile->id, ""}).Then([self = Ref(this)](const JsonRPCResult& result) {
    if (!result.Success()) return;
    const auto user = UserProfile::Inst();
    if (user->InTeam()) {
      TipsMar::Create("JoinTeamSuccess");
      ShowOwnTeam();
      return;
    }
    const auto asked = New<TeamProfile>();
    asked->LoadTeam(result["RequestTeam"], -1);
    if (asked->InPendingList(user->id)) self->JoinTeamText = LanguageManager::GetValue("AlreadyRequestJoinTeam");
  });
}

// ---------------------------------------------------------------- taps

void Team_TeamPage::ShowBubble(glm::vec3 position, const Ref<TeamMember>& member) {
  Bubble->Visible = false;
  if (member->id == UserProfile::Inst()->id) return;
  UnitsAudioHelper::PlayeUIClip("BubbleAppear");
  Bubble->SetUp(member, _teamProfile);
  Bubble->Position = position;
  Bubble->Visible = true;
}
void Team_TeamPage::HideBubble(glm::vec2) { Bubble->Visible = false; }

void Team_TeamPage::OnTapCluster() {
  const auto user = UserProfile::Inst();
  AirportFleet::EnterAirportFleet_TeamFleet(user->InTeam() && user->TeamId == _teamProfile->id, _teamProfile);
}

void Team_TeamPage::OnTapReturn() { Return("Team_SearchPage"); }
void Team_TeamPage::Return(const char* otherwise) {
  if (!IsFinishedBringIn()) return;
  if (PageType == ::PageType::PopPage) return Hide();
  PageMgr::ShowBasePage(IsFromRankPage ? "RankPage" : otherwise);
}

}  // namespace TarnGUI
