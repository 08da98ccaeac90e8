#pragma once
#include <glm/vec3.hpp>

#include "messaging/TeamProfile.h"
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

class Team_TeamPage;

/// A member in the list of his team.
class TeamMemberItem : public UIBinding::ItemContext {
 public:
  UIBinding::Property<bool> Visible, IsMe;
  UIBinding::Property<std::string> UserAlias, UserAvatar, BgIcon, TeamTitle;
  /// Always empty, since the server doesn't tell it for teams.
  UIBinding::Property<std::string> OnlineState;
  UIBinding::Property<int> Level, HonorValue;
  /// The member's place in the list, from 1.
  UIBinding::Property<int> Rank;
  /// Where the row lies on the screen: the bubble opens there.
  UIBinding::Property<glm::vec3> Position;

  void Update(const Ref<Team_TeamPage>& page, const Ref<TeamMember>& member, int rank);
  void Click() override;

 private:
  Weak<Team_TeamPage> _page;
  Ref<TeamMember> _member;
};

/// What the player can do about a member whose row he has tapped.
class TeamBubble : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> UserAlias;
  UIBinding::Property<bool> Visible;
  UIBinding::Property<glm::vec3> Position;
  UIBinding::Property<bool> AddFriendVisible, PromoteVisible, DemoteVisible, KickoutVisible;

  void SetUp(const Ref<TeamMember>& member, const Ref<TeamProfile>& team);
  void OnTapClose();
  void OnTapViewInfo();
  void OnTapAddFriend();
  void OnTapPromote();
  void OnTapDemote();
  void OnTapKickout();

 private:
  /// Asks the player first. Then the server does it, and the team's page shows `done`.
  void Ask(const char* question, int title, const std::string& method, const List& values,
           const std::string& done) const;
  void ChangeTitle(const char* question, int step, const char* done) const;

  Ref<TeamMember> _member;
  TeamTitleEnum _teamTitle{};
};

}  // namespace TarnGUI
