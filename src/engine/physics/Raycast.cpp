#include "engine/physics/Raycast.h"

#include "engine/object/Maths.h"
#include "engine/physics/Solid.h"

/// Calls `take` with each collider on the ray and its distance. `most` is the length, and `take` may lower it.
template <class F>
static void ForEachHit(glm::vec3 origin, glm::vec3 direction, const float& most, int layers, F take) {
  direction = Normal(direction);
  if (direction == glm::vec3(0) || !std::isfinite(glm::dot(origin, origin) + glm::dot(direction, direction))) return;
  for (Collider* const collider : Collider::All()) {
    if (!(layers >> (collider->Owner().Layer & 31) & 1)) continue;
    const auto body = collider->Body();
    const float distance = body ? body->Distance(origin, direction, most) : Solid::Never;
    if (distance != Solid::Never) take(RayHit{collider, distance, origin + direction * distance});
  }
}

RayHit Raycast(glm::vec3 origin, glm::vec3 direction, float length, int layers) {
  RayHit nearest;
  ForEachHit(origin, direction, length, layers, [&](RayHit hit) {
    length = hit.Distance;
    nearest = std::move(hit);
  });
  return nearest;
}

std::vector<RayHit> RaycastAll(glm::vec3 origin, glm::vec3 direction, float length, int layers) {
  std::vector<RayHit> hits;
  ForEachHit(origin, direction, length, layers, [&](RayHit hit) { hits.push_back(std::move(hit)); });
  std::ranges::sort(hits, {}, &RayHit::Distance);
  return hits;
}

bool SegmentHits(glm::vec3 from, glm::vec3 to, int layers) {
  // What lies right at the end must not be lost by rounding: the next segment begins behind it.
  constexpr float kSlack = 0.01f;
  return bool(Raycast(from, to - from, glm::distance(from, to) + kSlack, layers));
}
