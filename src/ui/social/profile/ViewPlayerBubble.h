#pragma once
#include "ui/social/profile/PlayerBubble.h"

namespace TarnGUI {

/// The bubble of players in lists. With the parameter "showFriendBtn" it also offers to become friends.
class ViewPlayerBubble : public PlayerBubble {
 public:
  Property<bool> ShowFriendBtn;

  void OnBringIn() override;
};

}  // namespace TarnGUI
