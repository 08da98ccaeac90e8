#include "core/math/BoundsEx.h"

#include "engine/render/Camera.h"

/// A bit for each side of the view that the point lies beyond.
static int SidesBeyond(glm::vec4 p, const BoundsEx::Edges& moved) {
  return (p.x < (moved.Left - 1) * p.w) | (p.x > (moved.Right + 1) * p.w) << 1 | (p.y < (moved.Down - 1) * p.w) << 2 |
         (p.y > (moved.Up + 1) * p.w) << 3 | (p.z < -p.w) << 4 | (p.z > p.w) << 5;
}

bool BoundsEx::IsBoundsInCamera(const Bounds& bounds, const Camera& camera, const Edges& moved) {
  const glm::mat4 toClip = camera.Projection() * camera.View();
  int sides = ~0;
  for (int corner = 0; corner < 8; corner++) {
    const glm::vec3 way(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
    sides &= SidesBeyond(toClip * glm::vec4(bounds.Center + bounds.Extents * way, 1), moved);
  }
  return sides == 0;
}

bool BoundsEx::IsBoundsContainsAnotherBounds(const Bounds& bounds, const Bounds& other) {
  return glm::all(glm::lessThanEqual(bounds.Min(), other.Min())) &&
         glm::all(glm::greaterThanEqual(bounds.Max(), other.Max()));
}
