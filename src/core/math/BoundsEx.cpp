/*
 * Tests boxes against a camera's view and against each other, and draws their edges as lines. The
 * view test gives each corner a code of the sides it lies beyond, then combines the codes.
 */
#include "core/math/BoundsEx.h"

#include <glm/gtc/matrix_transform.hpp>

// Gives 0 for a point inside, else one bit for each side it is beyond. Margins of 0 mean the plain
// view; a `left` of -1 moves that side from -w to -2w. Multiplying by w avoids a division by 0.
int BoundsEx::ComputeOutCodeEx(glm::vec4 pos, const glm::mat4& projection, float left, float right, float down,
                               float up) {
  const glm::vec4 p = projection * pos;
  return (p.x < (left - 1) * p.w) | (p.x > (right + 1) * p.w) << 1 | (p.y < (down - 1) * p.w) << 2 |
         (p.y > (up + 1) * p.w) << 3 | (p.z < -p.w) << 4 | (p.z > p.w) << 5;
}

bool BoundsEx::IsBoundsInCameraEx(const Bounds& bounds, const Camera& camera, float left, float right, float down,
                                  float up) {
  const glm::mat4 toClip = camera.Projection() * camera.View();
  int sides = ~0;
  for (int corner = 0; corner < 8; corner++) {
    const glm::vec3 way(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
    // A bit survives only if all eight corners are beyond the same side. Codes 1 and 2 leave 0, so
    // a box across the whole view counts as seen, as may one just past the view's edge.
    sides &= ComputeOutCodeEx(glm::vec4(bounds.Center + bounds.Extents * way, 1), toClip, left, right, down, up);
  }
  return sides == 0;
}

std::array<glm::vec3, 8> BoundsEx::GetCorner(const Bounds& bounds) {
  const glm::vec3 min = bounds.Min(), max = bounds.Max(), x(2 * bounds.Extents.x, 0, 0), z(0, 0, 2 * bounds.Extents.z);
  return {max, min, min + x, min + z, min + x + z, max - x, max - z, max - x - z};
}

void BoundsEx::DrawBounds(const Bounds& bounds, const Camera& camera, Color color) {
  DrawCube(glm::scale(glm::translate(glm::mat4(1), bounds.Center), bounds.Extents), camera, color);
}
void BoundsEx::DrawCube(const glm::mat4& toWorld, const Camera& camera, Color color) {
  const auto corner = [&](int i) {
    const glm::vec4 place = toWorld * glm::vec4(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1, 1);
    return glm::vec3(place) / place.w;
  };
  for (int from = 0; from < 8; from++) {
    for (const int axis : {1, 2, 4}) {
      // Draws from the corner without the axis bit to the one with it, so each of the 12 edges
      // comes once.
      if (!(from & axis)) DrawWorldLine(camera, corner(from), corner(from | axis), color);
    }
  }
}

bool BoundsEx::IsBoundsContainsAnotherBounds(const Bounds& bounds, const Bounds& other) {
  return glm::all(glm::lessThanEqual(bounds.Min(), other.Min())) &&
         glm::all(glm::greaterThanEqual(bounds.Max(), other.Max()));
}
