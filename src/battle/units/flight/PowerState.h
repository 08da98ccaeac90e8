#pragma once

/// What the player does with the throttle. The last two end with the next press.
enum class PowerState {
  Normal = 0,
  SpeedUp = 1,
  SpeedDown = 2,
  AdjustFromSpeedUp = 3,
  AdjustFromSpeedDown = 4,
};
