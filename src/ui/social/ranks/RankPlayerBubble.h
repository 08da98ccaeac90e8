#pragma once
#include "ui/social/profile/PlayerBubble.h"

namespace TarnGUI {

/// The bubble of players in the rankings. It stays open while the player looks at somebody's card.
class RankPlayerBubble : public PlayerBubble {
 public:
  void OnTapViewProfile() override;
};

}  // namespace TarnGUI
