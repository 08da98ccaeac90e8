#pragma once
#include <cstdint>

enum class WeaponType : uint8_t {
  Cannon = 0,
  Missile = 1,    // against planes
  MissileGr = 2,  // against targets on the ground
  Decoy = 3,
  Null = 4,
};
