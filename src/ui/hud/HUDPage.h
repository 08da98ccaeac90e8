#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What the player sees and touches in a battle.
class HUDPage : public AbstractPage {
 public:
  void OnCreate() override;
  void OnBringIn() override;
  /// The player's plane stops firing its cannon.
  void CannonBtnRelease();
};

}  // namespace TarnGUI
