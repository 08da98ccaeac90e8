#pragma once
#include "engine/object/Frame.h"

/// The two paces that players choose from: smooth, or sparing the battery.
struct FPSController {
  static void SetFPS30() { Frame::Rate = 30; }
  static void SetFPS60() { Frame::Rate = 60; }
};
