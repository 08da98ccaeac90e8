#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Sells a portrait, or a frame for it. Parameters: "id", and "catId", which is 1 for a frame.
class PopPage_BuyAvatar : public AbstractPage {
 public:
  Property<std::string> Title, Icon, IconName, CostIcon;
  Property<int> CostVal;
  Property<bool> MoneyEnough;

  void OnBringIn() override;
  void OnTapBuy();

 private:
  std::string id;
  int catId = 0;
  std::string costId;
};

}  // namespace TarnGUI
