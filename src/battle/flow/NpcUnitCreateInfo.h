#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <string>

#include "battle/flow/Camp.h"
#include "battle/units/UnitType.h"

/// The order to make one unit that no player flies.
struct NpcUnitCreateInfo {
  int aiID = 0;  // selects its numbers and its brain
  int hashCode = 0;
  int unitId = 0;  // the plane that it flies
  Tarn::UnitType unitType = Tarn::UnitType::Plane;
  Camp camp = Camp::Red;
  glm::vec3 position{0};
  glm::quat rotation{1, 0, 0, 0};
  int unitFlag = 0;   // 1: the boss
  int bindScore = 0;  // for whoever shoots it down
  std::string alias;  // its name; empty: a common one
};
