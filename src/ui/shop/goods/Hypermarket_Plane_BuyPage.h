#pragma once
#include "config/ResCost.h"
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"
#include "ui/progression/refits/PlaneAttrDetail.h"

namespace TarnGUI {

/// Sells one plane. Parameters: "planeId"; "price" and "costId", by default those of the table; "fromBasePage". Without
/// "planeId" it shows the last plane again.
class Hypermarket_Plane_BuyPage : public AbstractPage {
 public:
  Property<std::string> Title, PlaneIcon, PlaneName, PriceIcon;
  /// Empty when the plane costs its full price.
  Property<std::string> Discount;
  Property<int> Price;
  Property<bool> IsEnough;
  Collection<PlaneAttributeItem> PlaneAttributeItemList;
  /// The hangar's tutorial points at this button.
  Ref<Box> buyBtn;

  void OnCreate() override;
  void OnBringIn() override;
  void OnFinishDismiss() override;
  void UpdateView();
  void BuyPlane();
  /// Shows the plane in the hangar's close-up.
  void ShowPlane();

 private:
  void ShowAttributes();
  void ShowPrice(const ResCost& price);
  /// What the plane costs at this moment: its offer may end while the page is open, or the player reach its level.
  ResCost PriceNow() const;

  int planeId = 0;
  std::string costId;
  std::string fromBasePage;
};

}  // namespace TarnGUI
