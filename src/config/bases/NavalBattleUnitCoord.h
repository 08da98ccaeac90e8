#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <string>

/// Where a unit of a naval battle begins.
struct NavalBattleUnitCoord {
  glm::vec3 position{0};
  glm::quat rotation{1, 0, 0, 0};

  std::string ToString() const;
};
