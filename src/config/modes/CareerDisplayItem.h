#pragma once
#include <string>

#include "engine/type/Object.h"

enum class GameMode;

/// What the card of a mission tells about it.
enum class CareerDisplayType { BossLv = 0, Wave = 1, Enemy = 2, Time = 3 };

/// How a mission of the career is shown.
class CareerDisplayItem : public Object {
 public:
  GameMode MType{};
  int MissionID = 0;
  CareerDisplayType DType = CareerDisplayType::BossLv;
  int Para = 0;  // the boss's rank, the number of waves, the number in the enemies' text, or seconds
  std::string Terrain;
  std::string MissionIcon;

  std::string ToString() const;
};
