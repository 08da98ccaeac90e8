#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Sells a coat for the plane on the hangar's stand. Parameter: "coatId".
class PopPage_BuyCoat : public AbstractPage {
 public:
  Property<std::string> Title, CoatIcon, CostIcon;
  /// One attribute a line.
  Property<std::string> CoatAttr;
  Property<int> CostVal;
  Property<bool> MoneyEnough;

  void OnBringIn() override;
  void Refresh();
  void OnTapBuy();

 private:
  int coatId = 0;
  std::string costId;
};

}  // namespace TarnGUI
