#include "ui/modes/online/PopPage_Invitation.h"

#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "engine/object/Random.h"
#include "messaging/FriendSysProfile.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamProfile.h"
#include "net/realtime/RealtimePlugin.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

using Tarn::TimeFormatter;

constexpr int kCoolDown = 20;  // seconds between two invitations
constexpr float kStep = 0.1f;

// ---------------------------------------------------------------- a row

void InviteListItem::SetUp(Kind kind, const Guest& guest) {
  _guest = guest;
  mIsCarnival = kind;
  IsItemOut = true;
  Avatar = guest.Avatar;
  Name = guest.Name;
  Team = guest.Team;
  TeamAvatar = guest.TeamAvatar;
  HasTeam = !guest.TeamAvatar.empty();
  Wait(0);
}

void InviteListItem::Wait(float seconds) {
  for (float& left : _coolDown) left -= seconds;
  const float left = _coolDown[mIsCarnival];
  InvoteState = left <= 1;
  InvoteInfo = InvoteState ? LanguageManager::GetValue("Invite")
                           : TimeFormatter::FormatTime(left, TimeFormatter::TimeUnitType::t3);
  const auto group = RealtimePlugin::Group;
  IsMember = group && group->Contain(_guest.PlayerId);
}

void InviteListItem::InveteBtn() {
  const auto group = RealtimePlugin::Group;
  if (group && group->Contain(_guest.PlayerId)) return TipsMar::Create("InviteFailedTip2", TipsType::Common);
  if (_coolDown[mIsCarnival] > 0) return;
  _coolDown[mIsCarnival] = kCoolDown;
  Messenger::Broadcast("SendInvite", _guest.PlayerId);
}

void InviteListItem::OnTapInfo() {
  BubbleManager::Inst()->Show(
      "ViewPlayerBubble", BubbleDirection::Right,
      {{"playerId", _guest.PlayerId}, {"userAlias", _guest.Name}, {"teamId", _guest.TeamId}, {"showFriendBtn", true}});
}

// ---------------------------------------------------------------- the page

void PopPage_Invitation::OnCreate() {
  CallEvery(&PopPage_Invitation::ControllerItem, 0, kStep);
  CallEvery(&PopPage_Invitation::SetSendBtnState, 0, 1);
}

void PopPage_Invitation::OnBringIn() {
  Messenger::AddListener("SendInvite", WhileOpen(&PopPage_Invitation::SendInvite));
  mPosition = Param["position"].To(0);
  alternativePosition = Param["alternativePosition"].To(std::vector<int>());
  IsMonster = RealtimePlugin::IsMasterUser();
  Title = LanguageManager::GetValue("InvitePlayer");
  if (const auto group = RealtimePlugin::Group) {
    Name = "【" + LocalizeUtils::GetGameModeName(group->GameMode()) + "】";
    Num = LocalNumbers::Format("1/{0}", group->MaxPlayerCount());
  }
  Btn_0 = LanguageManager::GetValue("Friends");
  Btn_1 = LanguageManager::GetValue("Team");
  Btn_2 = LanguageManager::GetValue("OnlinePage_3");
  OnTapClickIndex({0});
  OnTapWrite();
}
void PopPage_Invitation::OnTapClose() { PageMgr::Hide("PopPage_Invitation"); }
void PopPage_Invitation::OnTapSure() { OnTapClose(); }

void PopPage_Invitation::OnTapClickIndex(const List& param) {
  if (param.empty()) return;
  BtnActiveNum = param[0].To(0);
  std::vector<InviteListItem::Guest> guests;
  if (BtnActiveNum == 0) {
    for (const auto& player : ProfileMgr::Get<FriendSysProfile>()->GetFriendList()) {
      guests.push_back(
          {player->id, player->Avatar, player->UserAlias, player->TeamName, player->TeamAvatar, player->TeamId});
    }
    NoTeamOrNoFriend = guests.empty() ? 0 : 2;
    ShowList(InviteListItem::Friend, guests);
  } else if (BtnActiveNum == 1) {
    const auto team = ProfileMgr::Get<TeamProfile>();
    const auto user = UserProfile::Inst();
    const bool hasTeam = user->InTeam() && !team->TeamMembers.empty();
    NoTeamOrNoFriend = hasTeam ? 2 : 1;
    for (const auto& [id, member] : team->TeamMembers) {
      if (hasTeam && id != user->id)
        guests.push_back({id, member->UserAvatar, member->UserAlias, team->TeamName, team->TeamAvatar});
    }
    ShowList(InviteListItem::TeamMember, guests);
  } else {
    NoTeamOrNoFriend = 3;
  }
}

void PopPage_Invitation::ShowList(InviteListItem::Kind kind, const std::vector<InviteListItem::Guest>& guests) {
  if (scroll) scroll->SetPosition(1, 1);
  int count = 0;
  for (const auto& guest : guests) UIBindingHelper::GetItem(count++, ItemList)->SetUp(kind, guest);
  for (; count < ItemList.Count(); count++) ItemList.GetItem(count)->IsItemOut = false;
}

void PopPage_Invitation::ControllerItem() {
  for (const auto& row : ItemList.Items()) row->Wait(kStep);
}
void PopPage_Invitation::SendInvite(int toId) {
  const auto group = RealtimePlugin::Group;
  if (group) MessageHandler::SendBattleInviteMsg(group->Id, mPosition, alternativePosition, group->GameMode(), toId);
}

// ---------------------------------------------------------------- to everybody

void PopPage_Invitation::OnTapWrite() {
  constexpr int kTexts = 5;
  InputField = LanguageManager::GetValue("InvitationMsg" + std::to_string(Random::Range(1, kTexts + 1)));
}

void PopPage_Invitation::SetSendBtnState() {
  totalTime--;
  IsCanSend = totalTime < 1;
  SendInfo = IsCanSend ? LanguageManager::GetValue("Send")
                       : TimeFormatter::FormatTime(totalTime, TimeFormatter::TimeUnitType::t1);
}

void PopPage_Invitation::SendBtn() {
  if (totalTime > 0) return;
  const std::string text = InputFilter::Filter(InputFilter::RemoveNewline(InputField), InputFilter::LongestLine, true);
  if (text.empty()) return TipsMar::Create("MessageIsNull", TipsType::Common);
  if (const auto group = RealtimePlugin::Group) {
    RealtimePlugin::SendToGroupChannel(text);
    MessageHandler::SendGroupBattleMsg(group->Id, text, group->GameMode());
    TipsMar::Create("SentSuccessfully", TipsType::Common);
  }
  OnTapClose();
  totalTime = kCoolDown;
}

}  // namespace TarnGUI
