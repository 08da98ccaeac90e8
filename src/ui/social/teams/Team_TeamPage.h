#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"
#include "ui/social/teams/TeamMemberItem.h"

namespace TarnGUI {

/// A team: its card, its members, and the way into it. Parameters: "TeamProfile"; "IsRankPage", when the player comes
/// from the ranking.
class Team_TeamPage : public AbstractPage {
 public:
  Property<std::string> Title;
  // ---- the card
  Property<std::string> TeamName, TeamAvatar, TeamTag, TeamDesc, TeamRank, TeamMemberValue, TeamType;
  Property<int> TeamHonorValue;
  /// How many medals a player needs to join.
  Property<int> TeamRequire;
  // ---- joining
  Property<bool> CanJoinTeam, JoinTeamVisible;
  Property<std::string> JoinTeamText;

  Collection<TeamMemberItem> MemberList;
  Ref<TeamBubble> Bubble = New<TeamBubble>();
  Ref<ScrollView> scroll;

  /// Shows the player's own team, or refreshes its page. False outside the hangar, where a late answer may reach him.
  static bool ShowOwnTeam();
  /// Shows any team. `isRankPage` leads back to the rankings, not to the search.
  static void ShowTeam(int teamId, bool isRankPage);

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void OnEnable() override;
  virtual void OnUserProfileUpdate();
  virtual void OnTapCluster();
  virtual void OnTapReturn();
  void OnTapJoin();
  void ShowBubble(glm::vec3 position, const Ref<TeamMember>& member);

  // ---- its steps
  void UpdateTeamInfo(const Ref<TeamProfile>& teamProfile);
  void UpdateMemberList(const Ref<TeamProfile>& teamProfile);
  void CheckLeftTime();

 protected:
  /// Goes back to where the player has come from.
  void Return(const char* otherwise);

  Ref<TeamProfile> _teamProfile;

 private:
  /// The text of the tip that says why the player can't join, or none.
  std::string WhyNot() const;
  void HideBubble(glm::vec2);

  bool IsFromRankPage = false;
};

}  // namespace TarnGUI
