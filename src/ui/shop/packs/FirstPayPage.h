#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

class FirstPayModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<std::string> BuyIAPText, PlaneName, PlaneIcon;
  Property<int> RwdDiamond;
  Property<bool> IsEngLb;
  /// 1 when the player has taken the gift since the program started.
  int flag = 0;

  void ClickChargeNow();
  void OnTapPlaneInfo();
  void OnLongPress(const List& args);
  void ReqReceiveRewardCallBack();
};

/// Offers a gift for the first purchase with real money: leads to the diamonds, and gives it afterwards.
class FirstPayPage : public ModelPage<FirstPayModel> {
 public:
  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
};

}  // namespace TarnGUI
