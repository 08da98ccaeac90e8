#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What the player has done in a level race.
class PopPage_LevelRaceData : public AbstractPage {
 public:
  Property<std::string> UserAlias;
  Property<int> Kill, Death;

  void OnBringIn() override;
};

}  // namespace TarnGUI
