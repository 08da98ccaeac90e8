#pragma once
#include <glm/mat3x3.hpp>
#include <glm/vec3.hpp>

class TriangleTree;

/// The body of a collider in the world, as it is at one moment.
struct Solid {
  enum class Form : uint8_t { Box, Ball, Ground };

  Form Shape = Form::Box;
  glm::vec3 Middle{0};
  glm::mat3 Axes{1};
  /// From the middle of a box to its sides; of a ground, how much its mesh is enlarged.
  glm::vec3 Half{0};
  float Radius = 0;  // of a ball
  const TriangleTree* Ground = nullptr;

  struct Bounds {
    glm::vec3 Low, High;
  };
  Bounds Around() const;
  /// Whether there is nothing to touch. A flat box is not empty.
  bool IsEmpty() const;
  bool IsFinite() const;

  /// How far from `from` a ray enters it; `Never` when it doesn't, or begins inside. The direction has length 1.
  float Distance(glm::vec3 from, glm::vec3 direction, float most) const;

  static constexpr float Never = HUGE_VALF;
};

/// When `moving` first touches `other` on its way to where it is now: 0 is the beginning, 1 the end. `Solid::Never`
/// when it doesn't.
float TimeOfContact(const Solid& moving, glm::vec3 way, const Solid& other);
