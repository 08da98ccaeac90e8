#pragma once
#include "ui/social/profile/PlayerBubble.h"

namespace TarnGUI {

/// The bubble of players in the rankings. It stays while the player looks at a card.
class RankPlayerBubble : public PlayerBubble {
 public:
  void OnTapViewProfile() override;
};

}  // namespace TarnGUI
