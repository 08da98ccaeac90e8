#pragma once
#include "messaging/GiftMsgProfile.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Tells of a gift from another player: the parameter "Msg". Afterwards the hangar shows the new plane or coat.
class PopPage_GiftMsg : public AbstractPage {
 public:
  Property<std::string> Title, Msg;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapOK();

 private:
  static void WelcomeCoat(int coatId);

  // 0 when it is something else.
  int gotPlaneId = 0, gotCoatId = 0;
};

}  // namespace TarnGUI
