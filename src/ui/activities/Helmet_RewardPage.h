#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The rewards of the season pass.
class Helmet_RewardPage : public AbstractPage {
 public:
  /// The golden rewards are the player's, too.
  Property<bool> GoldUnlock;

  void OnCreate() override;
  void OnBringIn() override;
  /// Shows how the golden row opens, if the player hasn't seen that yet.
  void OnPlayUnlockAni(bool unlock, bool immediatelyShow);
};

}  // namespace TarnGUI
