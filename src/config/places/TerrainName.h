#pragma once
#include <cstdint>

/// The landscapes that battles take place in. Records store it as a byte.
enum class TerrainName : uint8_t { HD = 0, HM = 1, HL = 2, XS = 3, HG = 4, HY = 5 };
