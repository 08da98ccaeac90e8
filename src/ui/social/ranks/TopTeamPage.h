#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/binding/LoopItemWrapper.h"
#include "ui/social/ranks/RankingPage.h"

namespace TarnGUI {

/// A team in the ranking, as the server tells it.
struct TeamLeaderboard {
  int TeamId = 0;
  std::string TeamName, TeamAvatar;
  int Rank = 0;
  int HonorValue = 0;
  int Teamcount = 0;  // how many members it can have
  int TeamMemberCount = 0;
};

/// The row of a team.
class TeamMedalItem : public ItemContext {
 public:
  Property<std::string> BgIcon, TeamIcon, TeamName;
  /// "18/20"
  Property<std::string> PlayerNum;
  Property<int> MedalNum;
  /// The first three have a medal in place of the number.
  Property<bool> IsFront;
  Property<std::string> RankIcon;
  Property<int> Rank;
  /// Whether this is the player's own team.
  Property<bool> IsMy;
  /// False for hidden rows, which are left from a longer ranking.
  Property<bool> IsOut;

  int teamId = 0;

  void OnTapItem();
};

/// The best teams of this season, with a line for the player's own.
class TopTeamPage : public RankingPage {
 public:
  Property<std::string> SeasonTime, SeasonLeftTime;
  Property<bool> HasReward;
  Collection<TeamMedalItem> ItemList;
  /// Whether the player's team isn't in the ranking. Then only `MyRank` is shown.
  Property<bool> IsNotListed;
  Property<std::string> MyRank;
  Property<bool> IsFront;
  Property<std::string> RankIcon;
  Property<int> Rank;
  Property<std::string> TeamIcon, TeamName, PlayerNum;
  Property<int> MedalNum;
  Ref<ScrollView> scroll;
  Ref<LoopItemWrapper> loopItemWrapper;

  void OnBringIn() override;
  void OnNewPeriod() override;
  void DetailInfo();
  void ClickReward();
  /// Called each second.
  void SetLimitTime();
  /// Asks the server for the list.
  void GetTopTeamInfo();
  /// `own` is none when the player's team isn't on the list.
  void SetMyRank(const Ref<TeamMedalItem>& own);

 protected:
  void Read(const Dictionary& reply) override;

 private:
  void ShowTeams(const std::vector<TeamLeaderboard>& teams);
};

}  // namespace TarnGUI
