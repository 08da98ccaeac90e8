#pragma once
#include "messaging/PlayerBriefInfo.h"
#include "ui/social/profile/PlayerRow.h"

namespace TarnGUI {

/// What all rows of the friends page show.
class FriendRow : public PlayerRow {
 public:
  UIBinding::Property<bool> HasTeam;
  UIBinding::Property<int> Medal;

  void Fill(const PlayerFriendInfo& player, int index);
};

/// A friend, or somebody who would like to be one.
class FriendContext : public FriendRow {
 public:
  void OnTapAgree();
  void OnTapRefuse();

  void OnTapDelete();
  void OnTapChat();
};

/// A player who might become a friend, or one who is blocked.
class FriendAddContext : public FriendRow {
 public:
  UIBinding::Property<bool> Visible;
  UIBinding::Property<std::string> RecommendReason;
  UIBinding::Property<bool> CanApply;
  /// Shown in place of the button when this player can't be asked.
  UIBinding::Property<std::string> ApplyResult;

  /// Finds out whether this player can be asked now.
  void RefreshState();
  void ShowApplied();
  void OnTapApply();
  void OnTapMoveout();
};

}  // namespace TarnGUI
