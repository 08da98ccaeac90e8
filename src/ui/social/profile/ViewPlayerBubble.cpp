#include "ui/social/profile/ViewPlayerBubble.h"

namespace TarnGUI {

void ViewPlayerBubble::OnBringIn() {
  PlayerBubble::OnBringIn();
  ShowFriendBtn = Param["showFriendBtn"].To(false) && !IsFriend;
}

}  // namespace TarnGUI
