#pragma once
#include "ui/social/profile/PlayerBubble.h"

namespace TarnGUI {

/// The bubble of players in the chat: they can also be reported, or blocked.
class ChatPlayerBubble : public PlayerBubble {
 public:
  void OnTapReport();
  void OnTapBlacklist();

 private:
  /// Asks the player first. The message names the other one.
  void Ask(const char* title, const char* message, Action<> then) const;
};

}  // namespace TarnGUI
