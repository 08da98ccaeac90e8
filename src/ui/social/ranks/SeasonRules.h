#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What a rank earns a player at the season's end.
class TopPlayerInfoItem : public ItemContext {
 public:
  Property<std::string> Rank;
  Property<int> DiamondNum;
};
/// With how many medals players begin the next season.
class MedalChangeItem : public ItemContext {
 public:
  Property<std::string> CurrentMinNum, CurrentMaxNum;  // "1000≤", "<2000"; the second may be empty
  Property<int> ResetTo;
};

/// The rules of a season for players.
class TopPlayerInfoPage : public AbstractPage {
 public:
  Property<std::string> Title, Info;
  Collection<TopPlayerInfoItem> LeftGrid, RightGrid;
  Collection<MedalChangeItem> CenterGrid;

  void OnBringIn() override;
};

/// What a rank earns the members of a team.
class TopTeamInfoItem : public ItemContext {
 public:
  Property<std::string> Rank;
  Property<int> Num;
};

/// The rewards of a season for teams.
class TopTeamInfoPage : public AbstractPage {
 public:
  Property<std::string> Title, Info;
  Collection<TopTeamInfoItem> ItemList;

  void OnBringIn() override;
};

}  // namespace TarnGUI
