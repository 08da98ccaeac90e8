#pragma once
#include <glm/vec3.hpp>

/// How fast a target flies, for those who aim ahead of it. No two frames are equally long, and what moves in one may
/// only be seen in the next: so the last ones count together.
class TargetSpeed {
 public:
  void Begin(glm::vec3 place);
  /// In each frame, which took so many seconds: where it is now. Gives its way in a second.
  glm::vec3 Follow(glm::vec3 place, float seconds);

 private:
  glm::vec3 _place{0}, _way{0};
  float _seconds = 0;
};
