#pragma once
#include "engine/type/Object.h"

/// The weapons that the player owns.
class WeaponProfile : public Object {
 public:
  int GetAmount(int weaponId) const;
};
