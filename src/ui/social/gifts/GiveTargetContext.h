#pragma once
#include "ui/social/profile/PlayerRow.h"

namespace TarnGUI {

/// Somebody who can get a gift: a friend, shown with his team, or a team mate, shown with his title instead.
class GiveTargetContext : public PlayerRow {
 public:
  UIBinding::Property<bool> ShowTeamAvatar;

  void OnTapAvatar() override;
};

}  // namespace TarnGUI
