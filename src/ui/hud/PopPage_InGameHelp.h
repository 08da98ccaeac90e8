#pragma once
#include "ui/pages/AbstractPage.h"

/// Explains the battle's buttons. It leads straight back to the battle.
class PopPage_InGameHelp : public TarnGUI::AbstractPage {
 public:
  TarnGUI::Property<std::string> Title;

  void OnCreate() override;
  void OnBringIn() override;
  void OnTapClose() override;
};
