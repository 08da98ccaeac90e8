#pragma once
#include "engine/render/Screen.h"

/// The two paces that players choose from: smooth, or sparing the battery.
class FPSController {
 public:
  static void SetFPS30() { Set(30, 2); }
  static void SetFPS60() { Set(60, 1); }

 private:
  static void Set(int frameRate, int refreshes) {
    Screen::FrameRate = frameRate;
    Screen::SetSync(refreshes);
  }
};
