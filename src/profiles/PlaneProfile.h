#pragma once
#include "engine/type/Object.h"

/// The planes that the player owns.
class PlaneProfile : public Object {
 public:
  bool ContainsPlane(int planeId) const;
};
