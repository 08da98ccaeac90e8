#include "ui/social/teams/Team_JoinRequestPage.h"

#include "core/events/Messenger.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/social/teams/Team_TeamPage.h"

namespace TarnGUI {

// ---------------------------------------------------------------- one request

void JoinTeamRequestItem::Update(const PendingData& pendingData) {
  _id = pendingData.id;
  UserAlias = pendingData.name;
  UserAvatar = pendingData.avatar;
  Medal = pendingData.medal;
  Level = pendingData.exp;
  Visible = true;
}
void JoinTeamRequestItem::OnTapAccept() { HandleRequestJoinTeam(true); }
void JoinTeamRequestItem::OnTapRefuse() { HandleRequestJoinTeam(false); }

void JoinTeamRequestItem::HandleRequestJoinTeam(bool agree) const {
  Client::Request("HandleRequestJoinTeam", {agree ? 1 : 0, _id, UserAlias.Value}).Then([](const JsonRPCResult& result) {
    if (!UserProfile::Inst()->InTeam() || !Team_TeamPage::ShowOwnTeam()) return;  // the player was thrown out meanwhile
    PageMgr::ShowPopPage("Team_JoinRequestPage");
    if (result.Code() == RPCCode::AlreadyJoinOtherTeam) TipsMar::Create("JoinTeamFailed_7");
  });
}

// ---------------------------------------------------------------- the page

void Team_JoinRequestPage::OnCreate() { Title = LanguageManager::GetValue("TeamRequestTitle"); }

void Team_JoinRequestPage::OnRefresh() {
  const auto team = ProfileMgr::Get<TeamProfile>();
  TeamMemberValue = LocalNumbers::Format("{0}/{1}", std::ssize(team->TeamMembers), team->TeamCount);
  // Newer ones come last: no row moves away under the player's finger because somebody else asks.
  std::vector<Ref<PendingData>> requests;
  for (const auto& [id, request] : team->PendingList) requests.push_back(request);
  std::ranges::stable_sort(requests, {}, &PendingData::time);
  int count = 0;
  for (const auto& request : requests) UIBindingHelper::GetItem(count++, RequestList)->Update(*request);
  RequestListCount = count;
  for (; count < RequestList.Count(); count++) RequestList.GetItem(count)->Visible = false;
}

// Refreshes the list, since another member may have answered.
void Team_JoinRequestPage::OnEnable() {
  Messenger::AddListener("TeamProfileUpdate", WhileEnabled(&Team_JoinRequestPage::OnRefresh));
}

}  // namespace TarnGUI
