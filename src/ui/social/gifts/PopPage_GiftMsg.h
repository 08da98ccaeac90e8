#pragma once
#include "messaging/GiftMsgProfile.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Tells of a gift from another player: the parameter "Msg". Afterwards the hangar welcomes it.
class PopPage_GiftMsg : public AbstractPage {
 public:
  Property<std::string> Title, Msg;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapOK();

 private:
  static void WelcomeCoat(int coatId);

  // None is 0.
  int gotPlaneId = 0, gotCoatId = 0;
};

}  // namespace TarnGUI
