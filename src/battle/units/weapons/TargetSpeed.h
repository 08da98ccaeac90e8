#pragma once
#include <glm/vec3.hpp>
#include <optional>

/// How fast a target flies, or one of its directions turns, for those who aim ahead of it. The last frames count
/// together, since other players' planes jerk when there is news of them.
class TargetSpeed {
 public:
  /// `share`: how much the last sixtieth of a second counts. The less that is, the less it trembles with the target.
  TargetSpeed(float share = 0.25f) : _share(share) {}

  /// Takes where the target is now. Call it in each `LateUpdate`: before that, some units have moved in this frame and
  /// others not.
  void Follow(glm::vec3 place);
  glm::vec3 PerSecond() const;
  /// Where the target will be at the end of this frame.
  glm::vec3 Next() const;

 private:
  float _share;
  std::optional<glm::vec3> _last;  // where it was
  glm::vec3 _place{0};             // there, but without trembling
  glm::vec3 _way{0};
  float _seconds = 0;
};
