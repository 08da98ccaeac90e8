#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A series of achievements, with the one that the player is working on.
class AchievementItem : public ItemContext {
 public:
  Property<int> StarNum;
  Property<std::string> AchiName, AchiInfo;
  Property<std::string> ProcessNum;
  Property<float> ProcessBar;
  /// What the button shows: 0 for a finished series, 1 when a reward waits, else 2.
  Property<int> OpreateActive;
  Property<std::string> RewardNum;
  int AchievementId = 0;

  /// Shows the player's progress. False when the series has nothing to show.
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

/// All achievements.
class AchievementPage : public ModelPage<AchievementMode> {
 public:
  Ref<ScrollView> grid;
  /// The row whose reward was taken last since the page opened; -1 for none.
  static inline int CurrentReceiveItemIndex = -1;

  void OnBringIn() override;
  void OnDismiss() override;
  void UpdatePage();

 private:
  int _place = 0;  // the last row that the list has scrolled to: it stays there when no more reward waits

  Routine MakeList();
};

}  // namespace TarnGUI
