#pragma once
#include "ui/pages/ConfirmPage.h"

namespace TarnGUI {

/// Asks whether the team shall have more places, and shows the price: "CostType" and "CostValue".
class Team_UpgradePage : public ConfirmPage {
 public:
  Property<std::string> CostIcon;
  Property<int> CostValue;
  Property<bool> IsMoneyEnough;

  void OnBringIn() override;
};

}  // namespace TarnGUI
