#pragma once
#include "activities/GoldenHelmetRankProfile.h"
#include "ui/binding/LoopItemWrapper.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A player in a ranking.
class HelmetRankContext : public ItemContext {
 public:
  int playerId = 0, teamId = 0;
  Property<int> Rank;
  Property<std::string> RankIcon;  // of the first three
  Property<std::string> BgIcon, Avatar, UserName;
  Property<int> Level, HelmetLevel;
  /// Whether this player has a ticket.
  Property<bool> GoldUnlock;
  /// Whether this is the player himself.
  Property<bool> IsMy;

  void OnTapAvatar();
};

/// The best players of the season pass: all (tab 0), friends (1), team mates (2).
class Helmet_RankPage : public AbstractPage {
 public:
  Property<int> ActiveIndex;
  /// The player is in the list that is shown.
  Property<bool> InRank;
  Collection<HelmetRankContext> RankList;
  Ref<HelmetRankContext> MyData = New<HelmetRankContext>();
  Ref<ScrollView> scroll;
  Ref<LoopItemWrapper> loopItemWrapper;

  void OnBringIn() override;
  void OnNewPeriod() override;
  void OnTapBtn(const List& parameters);

  // ---- its steps
  void CheckProfileUpdate();
  void InitMyData();
  /// Shows the selected ranking, or asks the server for it.
  void RequestData();

  // ---- called when a ranking has arrived
  using Players = GoldenHelmetRankProfile::Players;
  void RefreshGlobalList(const Players& list);
  void RefreshFriendList(const Players& list);
  void RefreshTeamList(const Players& list);

 private:
  void ShowTab(int index);
  void RefreshList(const Players& list);

  int lastTicket = 0, lastScore = 0;
};

}  // namespace TarnGUI
