#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The base of the bubbles beside another player's avatar, which show what one can do about him. Parameters:
/// "playerId", "userAlias" and "teamId", which is 0 for none.
class PlayerBubble : public AbstractPage {
 public:
  Property<std::string> Alias;
  Property<bool> IsFriend;
  /// Whether the other player has a team that isn't the player's own.
  Property<bool> HasTeam;
  int playerId = 0, teamId = 0;

  void OnBringIn() override;
  void OnDismiss() override;

  virtual void OnTapViewProfile();
  void OnTapViewTeam();
  void OnTapBeFriend();

 protected:
  void Close() const;
};

}  // namespace TarnGUI
