#pragma once
#include "ui/hud/PausingPage.h"

namespace TarnGUI {

/// How the player steers, as he can change it in a battle.
class PopPage_InGameSetting : public PausingPage {
 public:
  Property<std::string> Title;
  /// Whether the player steers by a stick on the screen, not by tilting.
  Property<bool> IsControlPad;
  Property<bool> IsRevertY;

  void OnBringIn() override;

  void OnTapGravity();
  void OnTapControlPad();
  void OnTapRevertY();
  void OnTapCommand();
  void OnTapKeyPos();
  void OnTapHelp();

 private:
  void Choose(bool controlPad);
};

}  // namespace TarnGUI
