#pragma once
#include "platform/ConsumePoint.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Opens when the player lacks something to pay with: diamonds make up for it at once, or the shop has more.
/// `PurchaseWorkflow` opens it for most purchases. Parameters: "missingResId"; "missingResAmt", the whole price;
/// "handle", which buys; "failHandle"; "detail", a `ConsumePoint`.
class PopPage_NeedMoreMoney : public AbstractPage {
 public:
  Property<std::string> Title;
  /// Else only the shop can help.
  Property<bool> UseDiamond;
  /// For what is missing.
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
