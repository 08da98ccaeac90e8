#include "ui/social/friends/FriendContext.h"

#include "messaging/FriendSysProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void FriendRow::Fill(const PlayerFriendInfo& player, int index) {
  playerId = player.id;
  teamId = player.TeamId;
  BgIcon = UIDataUtils::GetListItemBgIcon(index, false);
  Avatar = player.Avatar;
  Alias = player.UserAlias;
  HasTeam = player.TeamId > 0;
  TeamName = player.TeamName;
  TeamAvatar = player.TeamAvatar;
  Medal = player.Medal;
}

// ---------------------------------------------------------------- friends and applications

/// The same player on another device, or the other player, may have answered already.
static bool IsSettled(int playerId) {
  if (!ProfileMgr::Get<FriendSysProfile>()->IsFriend(playerId)) return false;
  TipsMar::Create("AlreadyFriend", TipsType::Warning);
  return true;
}
void FriendContext::OnTapAgree() {
  if (!IsSettled(playerId)) ProfileMgr::Get<FriendSysProfile>()->HandleFriendApply(playerId, 1);
}
void FriendContext::OnTapRefuse() {
  if (IsSettled(playerId)) return;
  ProfileMgr::Get<FriendSysProfile>()->HandleFriendApply(playerId, 0, [alias = Alias.GetValue()] {
    TipsMar::Create(LanguageManager::GetValue("YouRejectOthers", alias));
  });
}

void FriendContext::OnTapDelete() {
  const std::string name = "<color=#27D7FFFF>" + Alias.GetValue() + "</color>";
  ConfirmPage::Warn("DeleteFriend", LanguageManager::GetValue("RemoveFriendMsg", name), "Ok",
                    [former = playerId] { ProfileMgr::Get<FriendSysProfile>()->DissolveFriend(former); });
}
void FriendContext::OnTapChat() {
  constexpr int kFriendTab = 2;
  PageHepler::RedircetToBasePage("ChatPage", "FriendPage", "", "Friend_Apply", "",
                                 PageParam::Hash("BtnId", kFriendTab, "id", playerId));
}

// ---------------------------------------------------------------- strangers

void FriendAddContext::RefreshState() {
  const auto friends = ProfileMgr::Get<FriendSysProfile>();
  const bool isFriend = friends->IsFriend(playerId);
  if (!isFriend && friends->IsMeApplyFriend(playerId)) return ShowApplied();
  CanApply = !isFriend;
  ApplyResult = isFriend ? LanguageManager::GetValue("AlreadyFriend") : "";
}
void FriendAddContext::ShowApplied() {
  CanApply = false;
  ApplyResult = "<color=#06E0FFFF>" + LanguageManager::GetValue("ApplyAlready") + "</color>";
}

void FriendAddContext::OnTapApply() {
  if (!CanApply) return;
  ShowApplied();
  ProfileMgr::Get<FriendSysProfile>()->ApplyForFriend(playerId, {this, &FriendAddContext::RefreshState});
}
void FriendAddContext::OnTapMoveout() {
  const auto friends = ProfileMgr::Get<FriendSysProfile>();
  if (!friends->IsInBlackList(playerId)) return;
  friends->RecordAliasForTips(Alias);
  friends->RemoveFromBlackList(playerId);
}

}  // namespace TarnGUI
