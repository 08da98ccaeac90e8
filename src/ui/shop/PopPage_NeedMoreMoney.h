#pragma once
#include "platform/ConsumePoint.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Opens when the player can't pay a price: he can pay diamonds for what is missing, or go to the shop.
/// `PurchaseWorkflow` opens it for most purchases. Parameters: "missingResId"; "missingResAmt", the whole price;
/// "handle", which buys; "failHandle"; "detail", a `ConsumePoint`.
class PopPage_NeedMoreMoney : public AbstractPage {
 public:
  Property<std::string> Title;
  /// Whether diamonds can help. Otherwise the page leads to the shop.
  Property<bool> UseDiamond;
  /// How many diamonds the missing part costs.
  Property<int> NeedDiamond;
  Property<Color> NeedDiamondColor;
  Property<std::string> Warn, MissingCostIcon, MoreTip;
  Property<glm::vec3> MissingIconScale;

  void OnBringIn() override;
  void OnDismiss() override;
  void OnFinishDismiss() override;
  void Refresh();
  void OnTapUseDiamond();
  void OnTapShop();
  void OnTapClose() override;

 private:
  void OfferDiamonds();
  void OfferShop();
  void GiveUp();

  Action<> onPurchaseSuccess, onTryDiamondFail;
  std::string missingResId;
  int missingResAmt = 0;
  GA::ConsumePoint detail = GA::ConsumePoint::无;
};

}  // namespace TarnGUI
