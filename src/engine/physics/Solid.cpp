#include "engine/physics/Solid.h"

#include "engine/physics/TriangleTree.h"

// ---------------------------------------------------------------- bounds

/// Half the size of the box along the axes that encloses a turned one.
static glm::vec3 Reach(const glm::mat3& axes, glm::vec3 half) {
  return glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z;
}

Solid::Bounds Solid::Around() const {
  glm::vec3 middle = Middle, reach(Radius);
  if (Shape == Form::Box) reach = Reach(Axes, Half);
  if (Shape == Form::Ground) {
    const auto& all = *Ground->All();
    middle += Axes * (Half * (all.Low + all.High) * 0.5f);
    reach = Reach(Axes, glm::abs(Half) * (all.High - all.Low) * 0.5f);
  }
  return {middle - reach, middle + reach};
}

bool Solid::IsEmpty() const {
  switch (Shape) {
    case Form::Box:
      return Half == glm::vec3(0);
    case Form::Ball:
      return Radius == 0;
    case Form::Ground:
      return !Ground || !Ground->All() || Half.x * Half.y * Half.z == 0;
  }
}

bool Solid::IsFinite() const {
  const glm::vec3 all = Middle + Axes[0] + Axes[1] + Half + Radius;
  return std::isfinite(glm::dot(all, all));  // false also when it is so far away that the square is too large
}

// ---------------------------------------------------------------- rays

/// The box is what lies between two planes for each axis, at -half and half.
static float DistanceToBox(glm::vec3 from, glm::vec3 direction, glm::vec3 half) {
  if (glm::all(glm::lessThanEqual(glm::abs(from), half))) return Solid::Never;
  float first = 0, last = HUGE_VALF;
  for (int i = 0; i < 3; i++) {
    if (direction[i] == 0) {
      if (std::abs(from[i]) > half[i]) return Solid::Never;
      continue;
    }
    const float toMiddle = -from[i] / direction[i], across = half[i] / std::abs(direction[i]);
    first = std::max(first, toMiddle - across);
    last = std::min(last, toMiddle + across);
  }
  return first <= last ? first : Solid::Never;
}

static float DistanceToBall(glm::vec3 from, glm::vec3 direction, float radius) {
  const float nearest = -glm::dot(from, direction), outside = glm::dot(from, from) - radius * radius;
  const float inside = nearest * nearest - outside;
  return outside <= 0 || nearest < 0 || inside < 0 ? Solid::Never : nearest - std::sqrt(inside);
}

/// Hits from both sides.
static float DistanceToTriangle(glm::vec3 from, glm::vec3 way, const TriangleTree::Triangle& triangle) {
  const glm::vec3 side1 = triangle[1] - triangle[0], side2 = triangle[2] - triangle[0], begin = from - triangle[0];
  const glm::vec3 across = glm::cross(way, side2), turned = glm::cross(begin, side1);
  const float volume = glm::dot(side1, across);
  if (volume == 0) return Solid::Never;
  const float u = glm::dot(begin, across) / volume, v = glm::dot(way, turned) / volume;
  const float at = glm::dot(side2, turned) / volume;
  return u >= 0 && v >= 0 && u + v <= 1 && at >= 0 ? at : Solid::Never;
}

float Solid::Distance(glm::vec3 from, glm::vec3 direction, float most) const {
  from = (from - Middle) * Axes;  // into its own space
  direction = direction * Axes;
  float distance = Never;
  switch (Shape) {
    case Form::Box:
      distance = DistanceToBox(from, direction, Half);
      break;
    case Form::Ball:
      distance = DistanceToBall(from, direction, Radius);
      break;
    case Form::Ground:
      from /= Half;
      direction /= Half;
      distance = most;
      bool hit = false;
      Ground->Along(from, direction, glm::vec3(0), distance, [&](const TriangleTree::Triangle& triangle) {
        const float at = DistanceToTriangle(from, direction, triangle);
        if (at > distance) return;
        distance = at;
        hit = true;
      });
      if (!hit) return Never;
  }
  return distance <= most ? distance : Never;
}

// ---------------------------------------------------------------- boxes that move

namespace {

/// The time during which two bodies touch that move past each other: as long as their shadows overlap on every axis.
struct Span {
  float first = 0, last = 1;

  /// The shadow of one reaches from -reach to reach. The other's begins as low..high and moves by `way`.
  bool Cut(float reach, float low, float high, float way) {
    if (way == 0) return low <= reach && high >= -reach;
    const float enters = (way > 0 ? -reach - high : reach - low) / way;
    const float leaves = (way > 0 ? reach - low : -reach - high) / way;
    first = std::max(first, enters);
    last = std::min(last, leaves);
    return first <= last;
  }
};

/// Two sides that are nearly parallel give no axis of their own.
bool IsAxis(glm::vec3 axis, float lengths) { return glm::dot(axis, axis) > 1e-6f * lengths; }

}  // namespace

/// The axes are given in the space of the standing box, along whose own axes it reaches `half`.
static float BoxAndBox(glm::vec3 half, const Solid& moving, glm::vec3 begin, glm::vec3 way, const glm::mat3& turned) {
  Span span;
  const auto cut = [&](glm::vec3 axis) {
    const glm::vec3 shadow = glm::abs(axis * turned);
    const float middle = glm::dot(axis, begin), reach = glm::dot(shadow, moving.Half);
    return span.Cut(glm::dot(glm::abs(axis), half), middle - reach, middle + reach, glm::dot(axis, way));
  };
  const glm::mat3 own(1);
  for (int i = 0; i < 3; i++) {
    if (!cut(own[i]) || !cut(turned[i])) return Solid::Never;
  }
  for (int i = 0; i < 3; i++) {
    for (int j = 0; j < 3; j++) {
      const glm::vec3 axis = glm::cross(own[i], turned[j]);
      if (IsAxis(axis, 1) && !cut(axis)) return Solid::Never;
    }
  }
  return span.first;
}

/// When a triangle that moves touches a box that stands at 0.
static float BoxAndTriangle(glm::vec3 half, const TriangleTree::Triangle& corners, glm::vec3 way, float most) {
  Span span{0, most};
  const auto cut = [&](glm::vec3 axis) {
    const glm::vec3 at = axis * glm::mat3(corners[0], corners[1], corners[2]);
    return span.Cut(glm::dot(glm::abs(axis), half), std::min({at.x, at.y, at.z}), std::max({at.x, at.y, at.z}),
                    glm::dot(axis, way));
  };
  const glm::mat3 own(1);
  const glm::vec3 sides[] = {corners[1] - corners[0], corners[2] - corners[1], corners[0] - corners[2]};
  if (!cut(own[0]) || !cut(own[1]) || !cut(own[2]) || !cut(glm::cross(sides[0], sides[1]))) return Solid::Never;
  for (const glm::vec3 side : sides) {
    for (int i = 0; i < 3; i++) {
      const glm::vec3 axis = glm::cross(own[i], side);
      if (IsAxis(axis, glm::dot(side, side)) && !cut(axis)) return Solid::Never;
    }
  }
  return span.first;
}

// ---------------------------------------------------------------- balls that move

static float FromBox(glm::vec3 point, glm::vec3 half) { return glm::length(glm::max(glm::abs(point) - half, 0.0f)); }

static float FromTriangle(glm::vec3 point, const TriangleTree::Triangle& corners) {
  const glm::vec3 up = glm::cross(corners[1] - corners[0], corners[2] - corners[0]);
  bool above = true;
  float nearest = HUGE_VALF;
  for (int i = 0; i < 3; i++) {
    const glm::vec3 side = corners[(i + 1) % 3] - corners[i], begin = point - corners[i];
    above &= glm::dot(glm::cross(up, side), begin) >= 0;
    const float along = glm::dot(begin, side) / std::max(glm::dot(side, side), 1e-30f);
    nearest = std::min(nearest, glm::distance(begin, side * std::clamp(along, 0.0f, 1.0f)));
  }
  const float size = glm::length(up);
  return above && size > 0 ? std::abs(glm::dot(point - corners[0], up)) / size : nearest;
}

/// When a ball that moves by `length` touches something. It can't touch before it has covered the distance that is
/// left: so it is moved that far, and measured again. `distance` gives what is left at a time.
static float BallAnd(float radius, float length, float most, const auto& distance) {
  constexpr int kMostLooks = 100;
  const float close = radius * 1e-3f;
  float time = 0;
  for (int i = 0; i < kMostLooks; i++) {
    const float left = distance(time) - radius;
    if (left <= close) return time;
    if (length == 0) break;
    time += left / length;
    if (time > most) break;
  }
  return Solid::Never;
}

// ---------------------------------------------------------------- all pairs

static float WithGround(const Solid& moving, glm::vec3 way, const Solid& ground) {
  // Into the mesh's space, to find triangles; then these into the space of the moving body where it begins.
  const glm::vec3 begin = moving.Middle - way;
  const glm::mat3 inMesh = glm::transpose(ground.Axes) * moving.Axes;
  const glm::vec3 size = moving.Shape == Solid::Form::Ball ? glm::vec3(moving.Radius) : Reach(inMesh, moving.Half);
  const glm::mat3 toBody = glm::transpose(inMesh);
  const glm::vec3 offset = (ground.Middle - begin) * moving.Axes, wayBack = -way * moving.Axes;

  float first = 1;
  bool touches = false;
  ground.Ground->Along((begin - ground.Middle) * ground.Axes / ground.Half, way * ground.Axes / ground.Half,
                       size / glm::abs(ground.Half), first, [&](TriangleTree::Triangle corners) {
                         for (glm::vec3& corner : corners) corner = toBody * (corner * ground.Half) + offset;
                         const float time = moving.Shape == Solid::Form::Box
                                                ? BoxAndTriangle(moving.Half, corners, wayBack, first)
                                                : BallAnd(moving.Radius, glm::length(way), first, [&](float at) {
                                                    return FromTriangle(-wayBack * at, corners);
                                                  });
                         if (time > first) return;
                         first = time;
                         touches = true;
                       });
  return touches ? first : Solid::Never;
}

float TimeOfContact(const Solid& moving, glm::vec3 way, const Solid& other) {
  using Form = Solid::Form;
  if (moving.Shape == Form::Ground) {
    // Seen from the mesh, the other one comes towards it.
    return other.Shape == Form::Ground ? Solid::Never : WithGround(other, -way, moving);
  }
  if (other.Shape == Form::Ground) return WithGround(moving, way, other);

  const glm::vec3 begin = moving.Middle - way - other.Middle;
  if (moving.Shape == Form::Box && other.Shape == Form::Box) {
    return BoxAndBox(other.Half, moving, begin * other.Axes, way * other.Axes,
                     glm::transpose(other.Axes) * moving.Axes);
  }
  const float radius = moving.Radius + other.Radius;
  const Solid& box = moving.Shape == Form::Box ? moving : other;  // of two balls, one counts as a box without size
  return BallAnd(radius, glm::length(way), 1,
                 [&](float at) { return FromBox((begin + way * at) * box.Axes, box.Half); });
}
