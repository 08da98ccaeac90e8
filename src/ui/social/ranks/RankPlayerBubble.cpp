#include "ui/social/ranks/RankPlayerBubble.h"

#include "server/player/ProfileUtils.h"

namespace TarnGUI {

void RankPlayerBubble::OnTapViewProfile() { ProfileUtils::ViewPlayerProfile(playerId); }

}  // namespace TarnGUI
