#pragma once
#include "ui/hud/PausingPage.h"

/// Explains the battle's buttons. It leads straight back to the battle.
class PopPage_InGameHelp : public PausingPage {
 public:
  TarnGUI::Property<std::string> Title;

  void OnCreate() override;
};
