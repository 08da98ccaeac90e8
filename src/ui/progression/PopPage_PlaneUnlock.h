#pragma once
#include <vector>

#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Announces the planes that a battle has unlocked, one after the other. The end of the battle waits for it.
class PopPage_PlaneUnlock : public AbstractPage {
 public:
  Property<std::string> Title, PlaneIcon, PlaneName, PlaneClass, PlaneType, Hint;

  /// Remembers which planes the player has, before he gets his rewards.
  static void TakeSnapshot();
  /// Finds what is new since then, and shows it.
  static void StatisticsNewPlane();
  static void PopNext();

  void OnBringIn() override;
  void OnFinishDismiss() override;

 private:
  static std::vector<int> lastUnlockedAndOwnedPlane;
  static std::vector<int> newUnlockedAndOwnedPlane;  // those that are still to be shown
};

}  // namespace TarnGUI
