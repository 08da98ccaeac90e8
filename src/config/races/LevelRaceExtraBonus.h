#pragma once
#include <string>

#include "engine/type/Object.h"

/// What a level race may give on top: a share of one of its rewards.
class LevelRaceExtraBonus : public Object {
 public:
  std::string res;  // the reward: "gold"
  float rate = 0;
  int prob = 0;  // its weight in the draw

  std::string ToString() const;
};
