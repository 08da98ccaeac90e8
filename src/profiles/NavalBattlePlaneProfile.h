#pragma once
#include "engine/type/Object.h"

/// The planes that the player takes to naval battles.
class NavalBattlePlaneProfile : public Object {
 public:
  void LoadProfile();
};
