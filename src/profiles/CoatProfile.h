#pragma once
#include "engine/type/Object.h"

/// The coats of the player's planes.
class CoatProfile : public Object {
 public:
  int GetActiveCoat(int planeId) const;
};
