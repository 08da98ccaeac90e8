#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

class FirstPayModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<std::string> BuyIAPText, PlaneName, PlaneIcon;
  Property<int> RwdDiamond;
  Property<bool> IsEngLb;
  /// 1: he has taken it since the start.
  int flag = 0;

  void ClickChargeNow();
  void OnTapPlaneInfo();
  void OnLongPress(const List& args);
  void ReqReceiveRewardCallBack();
};

/// The gift for the player's first purchase for real money: leads to the diamonds, and then gives it.
class FirstPayPage : public ModelPage<FirstPayModel> {
 public:
  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
};

}  // namespace TarnGUI
