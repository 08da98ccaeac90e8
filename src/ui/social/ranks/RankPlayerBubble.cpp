#include "ui/social/ranks/RankPlayerBubble.h"

#include "server/player/ProfileUtils.h"

namespace TarnGUI {

void RankPlayerBubble::OnDismiss() { Param.Clear(); }
void RankPlayerBubble::OnTapViewProfile() { ProfileUtils::ViewPlayerProfile(playerId); }

}  // namespace TarnGUI
