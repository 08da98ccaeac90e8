#pragma once
#include "messaging/TeamProfile.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A player who would like to join the team.
class JoinTeamRequestItem : public ItemContext {
 public:
  Property<std::string> UserAlias, UserAvatar;
  Property<int> Level, Medal;
  Property<bool> Visible;

  void Update(const PendingData& pendingData);
  void OnTapAccept();
  void OnTapRefuse();

  // ---- its steps
  void HandleRequestJoinTeam(bool agree) const;

 private:
  int _id = 0;
};

/// The players who wait for an answer of the player's team.
class Team_JoinRequestPage : public AbstractPage {
 public:
  Property<std::string> Title, TeamMemberValue;
  Collection<JoinTeamRequestItem> RequestList;
  Property<int> RequestListCount;

  void OnCreate() override;
  void OnRefresh() override;
  void OnEnable() override;
};

}  // namespace TarnGUI
