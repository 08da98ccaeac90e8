#pragma once
#include <array>
#include <vector>

#include "engine/physics/Solid.h"
#include "engine/render/Mesh.h"

/// The triangles of a mesh, sorted by place: so a line through a large ground meets few of them. All colliders with
/// this mesh share it.
class TriangleTree : public Object {
 public:
  /// Made once for each mesh, which takes some milliseconds for 10,000 triangles. Later changes of the mesh don't
  /// count.
  static Ref<TriangleTree> Of(const Ref<Mesh>& mesh);
  explicit TriangleTree(const Mesh& mesh);

  using Triangle = std::array<glm::vec3, 3>;
  using Bounds = Solid::Bounds;
  /// Around all; none when there are no triangles.
  const Bounds* All() const { return _nodes.empty() ? nullptr : _nodes.data(); }

  /// Calls `take` with each triangle near the way `from + t * way`, for t from 0 to `most`: the nearer ones earlier, by
  /// and large. Near is within `margin`, axis by axis. `take` may lower `most`.
  template <class F>
  void Along(glm::vec3 from, glm::vec3 way, glm::vec3 margin, const float& most, F take) const;

 private:
  struct Leaf;
  void Sort(std::vector<Leaf>& triangles, size_t node, size_t begin, size_t end);
  void Keep(const Mesh& mesh, const std::vector<Leaf>& triangles);
  /// The first triangle of a node on the lowest level.
  size_t First(size_t place) const { return place * _corners.size() >> _depth; }

  // A full binary tree: below node i are nodes 2i + 1 and 2i + 2, and each of them has half of its triangles.
  int _depth = 0;
  std::vector<Bounds> _nodes;
  std::vector<std::array<uint32_t, 3>> _corners;
  std::vector<glm::vec3> _points;
};

template <class F>
void TriangleTree::Along(glm::vec3 from, glm::vec3 way, glm::vec3 margin, const float& most, F take) const {
  if (_nodes.empty()) return;
  // No part of the way may be 0, since the code divides by it.
  constexpr float kNearly0 = 1e-30f;
  for (int i = 0; i < 3; i++) {
    if (std::abs(way[i]) < kNearly0) way[i] = kNearly0;
  }
  const glm::vec3 inverse = 1.0f / way;
  const auto reach = [&](const Bounds& bounds) {
    const glm::vec3 a = (bounds.Low - margin - from) * inverse, b = (bounds.High + margin - from) * inverse;
    const glm::vec3 in = glm::min(a, b), out = glm::max(a, b);
    const float first = std::max({in.x, in.y, in.z, 0.0f}), last = std::min({out.x, out.y, out.z});
    return first <= last ? first : HUGE_VALF;
  };

  struct Waiting {
    size_t node;
    float at;
  };
  std::array<Waiting, 32> waiting;  // one for each level at most
  size_t count = 0;
  const size_t lowest = (size_t{1} << _depth) - 1;
  for (Waiting now{0, reach(_nodes[0])};; now = waiting[--count]) {
    while (now.at <= most && now.at != HUGE_VALF) {
      if (now.node < lowest) {
        const size_t next = 2 * now.node + 1;
        Waiting near{next, reach(_nodes[next])}, far{next + 1, reach(_nodes[next + 1])};
        if (far.at < near.at) std::swap(near, far);
        if (far.at <= most) waiting[count++] = far;
        now = near;
        continue;
      }
      for (size_t i = First(now.node - lowest); i < First(now.node - lowest + 1); i++) {
        const auto& [a, b, c] = _corners[i];
        take(Triangle{_points[a], _points[b], _points[c]});
      }
      break;
    }
    if (count == 0) return;
  }
}
