#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What the player can do about another one whose avatar he has tapped. Parameters: "playerId", "userAlias", "teamId".
class ChatPlayerBubble : public AbstractPage {
 public:
  Property<std::string> Alias;
  Property<bool> IsFriend;
  /// Another one than the player's own.
  Property<bool> HasTeam;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;

  void OnTapViewProfile();
  void OnTapViewTeam();
  void OnTapBeFriend();
  void OnTapReport();
  void OnTapBlacklist();

 private:
  static void Close();
  /// Asks first; the text names the player.
  void Ask(const char* title, const char* message, Action<> then) const;

  int playerId = 0, teamId = 0;
};

}  // namespace TarnGUI
