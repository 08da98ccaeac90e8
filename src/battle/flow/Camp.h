#pragma once
#include <cstdint>

/// The side of a unit. `Null` belongs to nobody.
enum class Camp : uint8_t { Null = 0, Red = 1, Blue = 2 };

class CampHelper {
 public:
  static bool IsTeammate(Camp campA, Camp campB);
};
