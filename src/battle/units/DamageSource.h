#pragma once
#include <cstdint>

enum class DamageSource : uint8_t { Unknown = 0, Cannon = 1, Missile = 2, Bomb = 3, Plane = 4, Terrain = 5 };
