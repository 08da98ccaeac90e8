#pragma once
#include "config/ResCost.h"
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"
#include "ui/progression/refits/PlaneAttrDetail.h"

namespace TarnGUI {

/// Sells one plane. Parameters: "planeId"; "price" and "costId", or else what the table says; "fromBasePage". Without a
/// plane it shows the last one again.
class Hypermarket_Plane_BuyPage : public AbstractPage {
 public:
  Property<std::string> Title, PlaneIcon, PlaneName, PriceIcon;
  /// Empty for the full price.
  Property<std::string> Discount;
  Property<int> Price;
  Property<bool> IsEnough;
  Collection<PlaneAttributeItem> PlaneAttributeItemList;
  /// The hangar's guide points to it.
  Ref<Box> buyBtn;

  void OnCreate() override;
  void OnBringIn() override;
  void OnFinishDismiss() override;
  void UpdateView();
  void BuyPlane();
  /// In the hangar's close-up.
  void ShowPlane();

 private:
  void ShowAttributes();
  void ShowPrice(const ResCost& price);
  /// What a plane that comes and goes with offers costs now.
  ResCost OfferPrice() const;

  int planeId = 0;
  std::string costId;
  std::string fromBasePage;
};

}  // namespace TarnGUI
