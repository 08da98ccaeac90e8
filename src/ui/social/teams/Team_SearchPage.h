#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "messaging/TeamProfile.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A team in a list.
class TeamItem : public ItemContext {
 public:
  Property<std::string> TeamName, BgIcon, TeamAvatar, TeamType, TeamMemberValue;
  Property<int> HonorValue;
  Property<bool> Visible;

  void Update(const TeamProfile& team);
  void Click() override;

 private:
  int _teamId = 0;
};

/// Finds a team for the player, or lets him found one. Parameters, each optional: "MinMember", "MaxMember",
/// "MinHonorValue" and "CanJoinOnly" narrow down the list that is shown.
class Team_SearchPage : public AbstractPage {
 public:
  using Teams = std::vector<Ref<TeamProfile>>;

  Property<std::string> Title, SearchText, SearchResultHeader;
  /// How many teams were found; empty while the page shows proposed teams.
  Property<std::string> FoundCount;
  /// Says why the list is empty.
  Property<std::string> SearchResultLabel;
  /// The text of the button for founding a team, or how long the player has to wait for that.
  Property<std::string> CreateText;
  Property<bool> CanCreateTeam;
  /// Whether filters hide some teams.
  Property<bool> IsFiltered;
  Collection<TeamItem> TeamList;
  Ref<ScrollView> scroll;
  /// Set to 0 whenever the list changes.
  Property<float> ScrollViewPosition;

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapSearch();
  void OnTapAdvanceSearch();
  void OnTapChangeBatch();
  void OnTapCreateTeam();
  void OnTapReturn();

  // ---- its steps
  void GetRecommendTeams(int page, bool forceUpdate);
  /// Teams that this removes come back with the next batch or search.
  void FilterSearchTeams(Teams& teams, bool canJoinOnly, int minHonorValue, int memberMin, int memberMax) const;
  void UpdateTeamList(const Teams& teams, bool isRecommend);
  void CheckLeftTime();

 private:
  // ---- the filters
  bool _canJoinOnly = false;
  int _memberMin = 1, _memberMax = 30;
  int _minHonorValue = 0;

  int _recommendPage = 1;
  bool _isRecommend = false;  // which of these lists is shown
  Teams _searchTeams, _recommendTeams;
};

}  // namespace TarnGUI
