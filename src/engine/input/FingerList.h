#pragma once
#include <glm/vec2.hpp>
#include <vector>

/// The fingers of one gesture. In pixels, from the bottom left.
class FingerList {
 public:
  struct Finger {
    int Id = 0;
    glm::vec2 StartPosition{0};
    glm::vec2 Position{0};
    /// Since the last frame.
    glm::vec2 Movement{0};
  };
  std::vector<Finger> Fingers;

  int Count() const { return static_cast<int>(Fingers.size()); }
  glm::vec2 AveragePosition() const;
  glm::vec2 AverageStartPosition() const;
  float AverageDistanceFromStart() const;
  bool AllMoving() const;
  /// Whether all move the same way: the cosine of each one's angle to the first one's way is more than 1 - tolerance.
  bool MovingInSameDirection(float tolerance) const;
};
