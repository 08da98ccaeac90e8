#pragma once

/// What a plane is to the player.
enum class PlaneState {
  Owner = 1,
  Unlocked = 2,
  BuyEarly = 3,  // still locked, but diamonds buy it
  Locked = 4,
};
