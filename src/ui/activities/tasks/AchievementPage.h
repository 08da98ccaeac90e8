#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A ladder of achievements, with the one that the player is at.
class AchievementItem : public ItemContext {
 public:
  Property<int> StarNum;
  Property<std::string> AchiName, AchiInfo;
  Property<std::string> ProcessNum;
  Property<float> ProcessBar;
  /// The button: 0 for a finished ladder, 1 when the reward waits, else 2.
  Property<int> OpreateActive;
  Property<std::string> RewardNum;
  int AchievementId = 0;

  /// Shows how far the player is. False when the ladder has nothing to show.
  bool Fill(const std::string& tag);
  /// Takes the reward.
  void RewardClick();

 private:
  void ShowProgress(const std::string& tag, int current, int target);
};

class AchievementMode : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;
  Collection<AchievementItem> ItemList;
};

/// All that a player can achieve.
class AchievementPage : public ModelPage<AchievementMode> {
 public:
  Ref<ScrollView> grid;
  /// Of the last reward that was taken since the page has opened; -1 for none.
  static inline int CurrentReceiveItemIndex = -1;

  void OnBringIn() override;
  void OnDismiss() override;
  void UpdatePage();

 private:
  int _place = 0;  // of the last row that the list has gone to: it stays there when no more reward waits

  Routine MakeList();
};

}  // namespace TarnGUI
