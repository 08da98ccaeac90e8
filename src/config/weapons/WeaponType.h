#pragma once
#include <cstdint>

enum class WeaponType : uint8_t {
  Cannon = 0,
  Missile = 1,    // against planes
  MissileGr = 2,  // against targets on the ground
  Decoy = 3,
  Null = 4,
};

/// The ids of the weapons that everybody has, whatever the tables say.
struct FreeWeapon {
  static constexpr int Missile = 11, Cannon = 21, MissileGr = 31, Decoy = 41;
};
