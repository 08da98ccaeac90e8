#pragma once

/// What things cost. Design files and servers write the names.
enum class CostType {
  none = 0,
  gold = 1,
  diamond = 2,
  powerFragment = 3,
  powerShard = 4,
  powerCrystal = 5,
  darkCrystal = 6,
  coinL = 7,
  keyC = 8,
  coinF = 9,
};
