#include "engine/physics/Raycast.h"

#include "engine/object/Maths.h"

/// Whether a ray meets the bounds of a body. Most bodies lie elsewhere, and this is quickly found out.
static bool Meets(const Solid::Bounds& around, glm::vec3 origin, glm::vec3 inverse, float most) {
  constexpr float kSlack = 0.01f;  // far more than rounding errors
  const glm::vec3 a = (around.Low - kSlack - origin) * inverse, b = (around.High + kSlack - origin) * inverse;
  const glm::vec3 in = glm::min(a, b), out = glm::max(a, b);
  return std::max({in.x, in.y, in.z, 0.0f}) <= std::min({out.x, out.y, out.z, most});
}

/// Calls `take` with each collider on the ray and its distance. `most` is the length, and `take` may lower it.
template <class F>
static void ForEachHit(glm::vec3 origin, glm::vec3 direction, const float& most, int layers, F take) {
  direction = Normal(direction);
  if (direction == glm::vec3(0) || !std::isfinite(glm::dot(origin, origin) + glm::dot(direction, direction))) return;
  constexpr float kNearly0 = 1e-30f;  // the code divides by it
  const glm::vec3 inverse = 1.0f / glm::mix(direction, glm::vec3(kNearly0), glm::equal(direction, glm::vec3(0)));
  for (Collider* const collider : Collider::All()) {
    if (!(layers >> (collider->Owner().Layer & 31) & 1)) continue;
    const Solid* const body = collider->Body();
    if (!body || !Meets(collider->Around(), origin, inverse, most)) continue;
    const float distance = body->Distance(origin, direction, most);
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
