#pragma once
#include <cstdint>

/// What a plane is good at.
enum class PlaneNature : uint8_t { Agility = 0, Defense = 1, Attack = 2, Blance = 3 };
