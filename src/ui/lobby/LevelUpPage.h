#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Celebrates a new "level", by default the present one: with "isLevelUp" the player's own, else the season pass's.
class LevelUpPage : public NewsPage {
 public:
  Property<bool> IsLevelUp;
  Property<int> Level, GoldenHelmetLevel;

  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;
  void OnFinishDismiss() override;
  void OnTapQuit();

  /// At every third level from the fifth on the player is asked what he thinks of the game.
  void CheckRatePage();
  void ShowRatePage();
  void GoldHelUnlockAni();
};

}  // namespace TarnGUI
