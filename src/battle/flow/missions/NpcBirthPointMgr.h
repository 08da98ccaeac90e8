#pragma once
#include <glm/vec3.hpp>

/// Where planes without a player appear offline.
class NpcBirthPointMgr {
 public:
  static glm::vec3 GetRandomBirthPoint();
  static glm::vec3 GetPlayerDefaultBirthPos();
  /// The nearest one beyond `distance`. The middle of the field stands in when there is none.
  static glm::vec3 GetClosetPostion(glm::vec3 position, float distance);
  /// Another one beyond `distance`, so that not all come from one place.
  static glm::vec3 GetSecondClosetPostion(glm::vec3 position, float distance);
};
