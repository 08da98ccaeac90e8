#pragma once
#include <vector>

#include "engine/physics/Collider.h"

// Rays see all colliders as they are at this moment. A collider around the ray's origin is left out, since pilots look
// out of their own plane. `layers` has a bit for each layer that counts: see `LayerBit`.

struct RayHit {
  /// None when the ray hits nothing.
  Ref<::Collider> Collider;
  float Distance = 0;
  glm::vec3 Point{0};

  explicit operator bool() const { return bool(Collider); }
};

/// The nearest hit. The direction may have any length; without one the ray hits nothing.
RayHit Raycast(glm::vec3 origin, glm::vec3 direction, float length, int layers = -1);
/// One hit for each collider, the nearest first.
std::vector<RayHit> RaycastAll(glm::vec3 origin, glm::vec3 direction, float length, int layers = -1);
/// Whether anything lies between two points.
bool SegmentHits(glm::vec3 from, glm::vec3 to, int layers = -1);
