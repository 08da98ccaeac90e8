#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/binding/LoopItemWrapper.h"
#include "ui/social/ranks/RankingPage.h"

namespace TarnGUI {

/// A player in a ranking, as the server tells it.
struct Leaderboard {
  int id = 0;
  int teamId = 0;  // 0: none
  std::string userAlias, userAvatar;
  int rank = 0;
  int medal = 0;
  int exp = 0;
};

/// The row of a player.
class TotalMedalItem : public ItemContext {
 public:
  Property<std::string> Avatar, Name, MedalNum, MedalImage, BgIcon;
  Property<int> Level;
  /// The first three have a medal in place of the number.
  Property<bool> IsFront;
  Property<std::string> RankIcon;
  Property<int> RankNum;
  /// Whether this is the player himself.
  Property<bool> IsMy;
  /// False for hidden rows, which are left from a longer ranking.
  Property<bool> IsOut;

  int playerId = 0, teamId = 0;
  std::string alias;

  void AvatarClick();
};

/// The base of the players' rankings, with a line for the player himself.
class PlayerBoard : public RankingPage {
 public:
  Property<std::string> Avatar, Name;
  Property<int> Level, MedalNum;
  Property<bool> IsFront;
  Property<std::string> RankIcon, MyRank;
  Collection<TotalMedalItem> ItemList;
  Ref<ScrollView> scroll;
  Ref<LoopItemWrapper> loopItemWrapper;

  void OnBringIn() override;
  void OnNewPeriod() override;

  // ---- its steps
  /// Asks the server for the list.
  void GetListInfo();
  void SetMyRank(int rank);

 protected:
  virtual const char* Method() const = 0;
  virtual int OwnMedals() const = 0;
  virtual const char* MedalIcon() const = 0;
  void Read(const Dictionary& reply) override;

 private:
  void ShowPlayers(const std::vector<Leaderboard>& players);
};

/// The best players of all time.
class TotalMedalPage : public PlayerBoard {
 protected:
  const char* Method() const override;
  int OwnMedals() const override;
  const char* MedalIcon() const override;
};

/// The best players of this season, and the first three of the last one, whose rewards are taken here.
class TopPlayerPage : public PlayerBoard {
 public:
  Property<std::string> SeasonTime, LastSeasonTime, SeasonLeftTime;
  Property<bool> HasReward;
  Property<std::string> FirstName, SecondName, ThirdName;
  Property<int> FirstNum, SecondNum, ThirdNum;

  void OnBringIn() override;
  void DetailInfo();
  void ClickReward();
  /// Called each second.
  void SetLimitTime();

  /// "Ends in: 3 d 2 h"
  static std::string TimeLeft();

 protected:
  const char* Method() const override;
  int OwnMedals() const override;
  const char* MedalIcon() const override;
  void Read(const Dictionary& reply) override;
};

}  // namespace TarnGUI
