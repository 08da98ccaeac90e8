#pragma once

enum class AerobaticType {
  None = 0,
  Climbout = 1,
  FlipFlop = 2,  // the back roll
  RollLeft = 3,
  RollRight = 4,
};
