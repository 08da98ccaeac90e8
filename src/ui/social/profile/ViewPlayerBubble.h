#pragma once
#include "ui/social/profile/PlayerBubble.h"

namespace TarnGUI {

/// The bubble of players in lists. With the parameter "showFriendBtn" it also offers to become friends.
class ViewPlayerBubble : public PlayerBubble {
 public:
  Property<bool> ShowFriendBtn;

  void OnBringIn() override;

  /// For lists that move away from under it.
  static void HideShown();
};

}  // namespace TarnGUI
