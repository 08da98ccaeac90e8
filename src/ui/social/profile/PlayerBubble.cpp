#include "ui/social/profile/PlayerBubble.h"

#include "messaging/FriendSysProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void PlayerBubble::OnBringIn() {
  playerId = Param.GetInt("playerId");
  teamId = Param.GetInt("teamId");
  Alias = Param["userAlias"].Text();
  IsFriend = ProfileMgr::Get<FriendSysProfile>()->IsFriend(playerId);
  HasTeam = teamId > 0 && teamId != UserProfile::Inst()->TeamId;
}
void PlayerBubble::OnDismiss() { Param.Clear(); }
void PlayerBubble::Close() const { BubbleManager::Inst()->Hide(PageName); }

void PlayerBubble::OnTapViewProfile() {
  ProfileUtils::ViewPlayerProfile(playerId);
  Close();
}
void PlayerBubble::OnTapViewTeam() {
  ProfileUtils::ViewPlayerTeam(teamId);
  Close();
}

void PlayerBubble::OnTapBeFriend() {
  const auto friends = ProfileMgr::Get<FriendSysProfile>();
  if (friends->IsFriend(playerId)) return;
  if (friends->IsMeApplyFriend(playerId)) return TipsMar::Create("ApplyAlready");
  friends->ApplyForFriend(playerId);
  Close();
}

}  // namespace TarnGUI
