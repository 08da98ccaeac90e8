#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Greets a player who has just logged in, and goes by itself.
class PopPage_WelcomePage : public NewsPage {
 public:
  static void Show(const std::string& acountName);

  Property<std::string> WelcomeTip;

  void OnBringIn() override;
  void OnFinishBringIn() override;
};

}  // namespace TarnGUI
