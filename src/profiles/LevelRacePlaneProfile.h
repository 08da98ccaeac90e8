#pragma once
#include "engine/type/Object.h"

/// The planes that the player takes to the level race.
class LevelRacePlaneProfile : public Object {
 public:
  void LoadProfile();
};
