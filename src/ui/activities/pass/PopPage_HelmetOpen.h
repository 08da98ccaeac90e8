#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Greets the player on his first visit in a season of the pass.
class PopPage_HelmetOpen : public AbstractPage {
 public:
  Property<std::string> BgIcon, Msg;
  Property<int> Season;

  void OnBringIn() override;
  void OnNewPeriod() override;
};

}  // namespace TarnGUI
