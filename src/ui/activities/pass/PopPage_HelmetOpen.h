#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Greets the player in a new season of the pass.
class PopPage_HelmetOpen : public AbstractPage {
 public:
  Property<std::string> Title, BgIcon, Msg;

  void OnBringIn() override;
  void OnNewPeriod() override;
};

}  // namespace TarnGUI
