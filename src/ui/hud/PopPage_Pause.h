#pragma once
#include "ui/hud/PausingPage.h"

namespace TarnGUI {

/// The page of a paused battle. It leads to the settings and out of the battle.
class PopPage_Pause : public PausingPage {
 public:
  Property<std::string> Title, ExitLabel;
  Property<bool> ShowSetting, ShowExit, IsControlPad;

  void OnCreate() override;
  void OnBringIn() override;

  void OnTapSetting();
  void OnTapReCalibrate();
  void OnTapSurrender();
  void RefreshBtnVisible();
};

}  // namespace TarnGUI
