#pragma once
#include <array>
#include <glm/mat4x4.hpp>

#include "engine/render/Camera.h"

/// A box along the axes: its centre, and half its size.
struct Bounds {
  glm::vec3 Center{0}, Extents{0};
  glm::vec3 Min() const { return Center - Extents; }
  glm::vec3 Max() const { return Center + Extents; }
};

/// Compares boxes with views and with each other.
class BoundsEx {
 public:
  // With "Ex" the edges of the view lie further right or up by these numbers, of which 1 is half the view.

  /// False only when the whole box lies beyond one side of the view: it may still be hidden by a corner.
  static bool IsBoundsInCamera(const Bounds& bounds, const Camera& camera) {
    return IsBoundsInCameraEx(bounds, camera, 0, 0, 0, 0);
  }
  static bool IsBoundsInCameraEx(const Bounds& bounds, const Camera& camera, float left, float right, float down,
                                 float up);
  /// A bit for each side of the view that the point lies beyond: left, right, below, above, near, far.
  static int ComputeOutCode(glm::vec4 pos, const glm::mat4& projection) {
    return ComputeOutCodeEx(pos, projection, 0, 0, 0, 0);
  }
  static int ComputeOutCodeEx(glm::vec4 pos, const glm::mat4& projection, float left, float right, float down,
                              float up);

  /// The largest first, then the smallest, and from both along x, z, and x and z.
  static std::array<glm::vec3, 8> GetCorner(const Bounds& bounds);
  /// Draws the box's edges over the camera's picture, while that raises `AfterDraw`.
  static void DrawBounds(const Bounds& bounds, const Camera& camera, Color color);
  /// The same for what a matrix makes of the cube from -1 to 1.
  static void DrawCube(const glm::mat4& toWorld, const Camera& camera, Color color);
  static bool IsBoundsContainsAnotherBounds(const Bounds& bounds, const Bounds& other);
};
