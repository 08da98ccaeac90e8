#pragma once
#include "battle/flow/missions/DuelController.h"
#include "battle/flow/missions/ScuffleController.h"
#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

// The scoreboards of the modes that the player fights alone. They show how the battle stands whenever they open.

namespace TarnGUI {

/// A pilot, or a side, of a career mission.
class CareerDataItemContext : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> Alias, Rank;
  UIBinding::Property<bool> HasRank;
  UIBinding::Property<int> Kill, Death;
  /// It is the player himself.
  UIBinding::Property<bool> IsTeammate;
};

class CareerDataContext : public UIMonoContext {
 public:
  UIBinding::Property<std::string> Score;
  /// Nobody is counted but the player.
  UIBinding::Property<bool> IsSingleList;
  UIBinding::Property<bool> HasRank;
  UIBinding::Collection<CareerDataItemContext> LeftDataList, RightDataList;

  void OnEnable() override;
  /// The best come first.
  void RefreshScuffleScore(const std::vector<ScufflePlaneRecord>& records);
  void RefreshDuelScore(const DuelScoreData& score);

 private:
  void ShowPlayer();
};

class SurviveDataContext : public UIMonoContext {
 public:
  UIBinding::Property<std::string> UserAlias;
  UIBinding::Property<int> Kill, Death;

  void OnEnable() override;
};

}  // namespace TarnGUI
