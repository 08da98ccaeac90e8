#include "ui/social/teams/TeamMemberItem.h"

#include "messaging/FriendSysProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/TipsMar.h"
#include "ui/social/teams/Team_TeamPage.h"

using enum TeamTitleEnum;

namespace TarnGUI {

// ---------------------------------------------------------------- the row

void TeamMemberItem::Update(const Ref<Team_TeamPage>& page, const Ref<TeamMember>& member, int rank) {
  const auto user = UserProfile::Inst();
  _page = page;
  _member = member;
  IsMe = member->id == user->id;
  // The team may still know the player's older name.
  UserAlias = IsMe ? user->UserAlias : member->UserAlias;
  UserAvatar = IsMe ? user->UserAvatar() : member->UserAvatar;
  BgIcon = UIDataUtils::GetListItemBgIcon(PositionIndex, IsMe);
  TeamTitle = LocalizeUtils::GetTeamTitle(static_cast<int>(member->TeamTitle));
  HonorValue = member->HonorValue;
  Level = member->Level;
  Rank = rank;
  Visible = true;
}

void TeamMemberItem::Click() {
  if (const auto page = _page.Get()) page->ShowBubble(Position, _member);
}

// ---------------------------------------------------------------- the bubble

void TeamBubble::SetUp(const Ref<TeamMember>& member, const Ref<TeamProfile>& team) {
  _member = member;
  _teamTitle = team->GetTeamTitle(member->id);
  UserAlias = member->UserAlias;
  AddFriendVisible = !ProfileMgr::Get<FriendSysProfile>()->IsFriend(member->id);
  const TeamTitleEnum own = team->GetTeamTitle(UserProfile::Inst()->id);
  const bool leads = own >= TITLE_DEPUTYCOMMANDER && _teamTitle < own;
  PromoteVisible = leads && (own == TITLE_COMMANDER || _teamTitle == TITLE_TEAMMATE);
  DemoteVisible = leads && _teamTitle > TITLE_TEAMMATE;
  KickoutVisible = leads;
}

void TeamBubble::OnTapClose() { Visible = false; }
void TeamBubble::OnTapViewInfo() {
  Visible = false;
  ProfileUtils::ViewPlayerProfile(_member->id);
}
void TeamBubble::OnTapAddFriend() {
  Visible = false;
  ProfileMgr::Get<FriendSysProfile>()->ApplyForFriend(_member->id);
}

void TeamBubble::Ask(const char* question, int title, const std::string& method, const List& values,
                     const std::string& done) const {
  const std::string name = "<color=#27D7FFFF>" + _member->UserAlias + "</color>";
  const auto act = [=] {
    Client::Request(method, values).Then([done](const JsonRPCResult& result) {
      if (!result.Success()) return;
      Team_TeamPage::ShowOwnTeam();
      TipsMar::Create(done);
    });
  };
  ConfirmPage::Warn("Tip", LanguageManager::GetValue(question, name, LocalizeUtils::GetTeamTitle(title)), "OK", act);
}

void TeamBubble::ChangeTitle(const char* question, int step, const char* done) const {
  const int title = static_cast<int>(_teamTitle);
  Ask(question, title + step, "ChangeTeamMemberTitle", {_member->id, title, title + step}, done);
}
void TeamBubble::OnTapPromote() {
  Visible = false;
  if (_teamTitle == TITLE_DEPUTYCOMMANDER) return ChangeTitle("TransferConfirm", 1, "CaptainTransferSuc");
  ChangeTitle("PromoteConfirm", 1, "PrmoteSuc");
}
void TeamBubble::OnTapDemote() {
  Visible = false;
  ChangeTitle("DeomoteConfirm", -1, "DemoteSuc");
}
void TeamBubble::OnTapKickout() {
  Visible = false;
  Ask("KickoutConfirm", static_cast<int>(_teamTitle), "KickoutTeamPlayer", {_member->id},
      LanguageManager::GetValue("BeKickoutMsg", _member->UserAlias));
}

}  // namespace TarnGUI
