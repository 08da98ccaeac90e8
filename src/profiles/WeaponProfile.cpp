/*
 * GetAmount ignores the weapon id and returns what NotBuilt gives.
 */
#include "profiles/WeaponProfile.h"

#include "engine/type/Log.h"

int WeaponProfile::GetAmount(int) const { return NotBuilt("WeaponProfile.GetAmount"); }
