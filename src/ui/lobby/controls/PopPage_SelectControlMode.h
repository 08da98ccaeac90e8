#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Asks new players how they want to steer.
class PopPage_SelectControlMode : public AbstractPage {
 public:
  Property<std::string> Title, Message;
  /// 0: not chosen yet, 1: by tilting, 2: with a stick on the screen.
  Property<int> SelectMode;
  Property<bool> CloseVisible;

  void OnBringIn() override;

  void OnTapGravity();
  void OnTapControlPad();
  void OnTapConfirm();

 private:
  void Choose(int mode);
};

}  // namespace TarnGUI
