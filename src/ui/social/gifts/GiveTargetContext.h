#pragma once
#include "ui/social/profile/PlayerRow.h"

namespace TarnGUI {

/// Somebody who can get a gift: a friend, with his team, or a team mate, with his title in place of its name.
class GiveTargetContext : public PlayerRow {
 public:
  UIBinding::Property<bool> ShowTeamAvatar;

  void OnTapAvatar() override;
};

}  // namespace TarnGUI
