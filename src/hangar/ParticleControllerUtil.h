#pragma once
#include <string>

/// The effects around the plane on the stand.
class ParticleControllerUtil {
 public:
  /// False when there is no such effect.
  static bool Play(const std::string& effect, int index);
};
