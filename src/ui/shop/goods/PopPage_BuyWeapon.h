#pragma once
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Sells packs of ammunition. Parameters: "id", the weapon, and "times", the number of packs.
class PopPage_BuyWeapon : public AbstractPage {
 public:
  Property<std::string> Title, WeaponIcon, BuyAmt;
  /// One attribute a line.
  Property<std::string> WeaponAttr;
  Property<std::string> CostIcon;
  Property<int> CostVal;
  Property<bool> MoneyEnough;
  /// The hangar's tutorial points at this button.
  Ref<Box> buyBtn;

  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapBuy();

 private:
  int weaponId = 0;
  int times = 1;
  std::string costId;
};

}  // namespace TarnGUI
