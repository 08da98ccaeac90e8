#pragma once
#include "ui/hud/PausingPage.h"

namespace TarnGUI {

/// Explains the battle's buttons. It leads straight back to the battle.
class PopPage_InGameHelp : public PausingPage {
 public:
  Property<std::string> Title;

  void OnCreate() override;
};

}  // namespace TarnGUI
