#pragma once
#include <cstdint>

/// A button of a controller. The four on the right are named by their letters: A is the lowest, B the right one.
enum class PadButton : uint8_t {
  None,
  A,
  B,
  X,
  Y,
  LeftShoulder,
  RightShoulder,
  LeftTrigger,
  RightTrigger,
  Back,
  Start,
  Up,
  Down,
  Left,
  Right,
};
