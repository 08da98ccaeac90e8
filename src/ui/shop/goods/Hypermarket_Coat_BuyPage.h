#pragma once
#include "ui/pages/AbstractPage.h"
#include "ui/progression/refits/CoatContext.h"

namespace TarnGUI {

/// Sells one coat. Parameter: "coatId".
class Hypermarket_Coat_BuyPage : public AbstractPage {
 public:
  Property<std::string> Title, PriceIcon, CoatIcon, CoatName;
  /// The plane with this coat.
  Property<std::string> PlaneIcon;
  Property<int> Price;
  Property<bool> IsEnough;
  /// Whether the coat also makes the plane better.
  Property<bool> HasBonus;
  Collection<CoatAttributeItem> CoatAttributeItemList;

  void OnCreate() override;
  void OnBringIn() override;
  void UpdateView();
  void BuyCoat();
  /// Shows the coat on its plane, in the hangar's close-up.
  void ShowCoat();

 private:
  int coatId = 0;
  std::string costId;
};

}  // namespace TarnGUI
