/*
 * Builds a binary tree of bounding boxes over a mesh's triangles and shares it among those who ask
 * for the same mesh. The constructor picks the depth, Sort orders the triangles so that each node
 * covers one unbroken range, and Keep copies corners and points in that order and measures the
 * boxes. Sort and Keep both find the ranges through First(), so depth and triangle count must be
 * set before they run.
 */
#include "engine/physics/TriangleTree.h"

#include "engine/type/Log.h"

static constexpr size_t kLeafSize = 6;

struct TriangleTree::Leaf {
  glm::vec3 middle;
  uint32_t first;  // of its indices in the mesh
};

Ref<TriangleTree> TriangleTree::Of(const Ref<Mesh>& mesh) {
  static auto& known = *new std::unordered_map<int, Weak<TriangleTree>>;
  if (!mesh) return nullptr;
  if (const auto found = known.find(mesh.Id()); found != known.end() && found->second) return found->second.Get();
  std::erase_if(known, [](const auto& each) { return !each.second; });
  const auto made = New<TriangleTree>(*mesh);
  // Kept weakly: the tree lives as long as somebody holds a Ref to it, and is built anew when
  // asked for after that.
  known[mesh.Id()] = made;
  if (!made->All()) Log::Error("A collider has the mesh \"" + mesh->Name + "\", which has no triangles to touch.");
  return made;
}

TriangleTree::TriangleTree(const Mesh& mesh) {
  const auto& points = mesh.Vertices;
  std::vector<Leaf> triangles;
  triangles.reserve(mesh.Indices.size() / 3);
  for (size_t i = 0; i + 2 < mesh.Indices.size(); i += 3) {
    glm::vec3 sum(0);
    for (size_t corner = i; corner < i + 3; corner++) {
      // An index past the vertices adds NAN, which makes the sum not finite and drops the
      // triangle, so Keep can use the remaining indices unchecked.
      sum += mesh.Indices[corner] < points.size() ? points[mesh.Indices[corner]].Position : glm::vec3(NAN);
    }
    if (std::isfinite(sum.x + sum.y + sum.z)) triangles.push_back({sum / 3.0f, static_cast<uint32_t>(i)});
  }
  if (triangles.empty()) return;

  while (triangles.size() >> _depth > kLeafSize) _depth++;
  // 100 triangles halve to 50, 25, 12 and 6, so the depth is 4: 16 lowest nodes with 6 or 7
  // triangles each, 31 nodes in all.
  _nodes.resize((size_t{2} << _depth) - 1);
  _corners.resize(triangles.size());
  Sort(triangles, 0, 0, triangles.size());
  Keep(mesh, triangles);
}

/// Halves the triangles by their places along the axis on which they are spread most.
void TriangleTree::Sort(std::vector<Leaf>& triangles, size_t node, size_t begin, size_t end) {
  const size_t lowest = (size_t{1} << _depth) - 1;
  if (node >= lowest) return;
  glm::vec3 low = triangles[begin].middle, high = low;
  for (size_t i = begin; i < end; i++) {
    low = glm::min(low, triangles[i].middle);
    high = glm::max(high, triangles[i].middle);
  }
  const glm::vec3 spread = high - low;
  const int axis = spread.x >= std::max(spread.y, spread.z) ? 0 : spread.y >= spread.z ? 1 : 2;

  // The second half begins where the first node on the lowest level below it does.
  size_t edge = 2 * node + 2;
  while (edge < lowest) edge = 2 * edge + 1;
  // With 14 triangles the depth is 2 and lowest is 3: from the root, edge goes from 2 to 5, which
  // is place 2, and First(2) is 2 * 14 >> 2 = 7.
  const size_t middle = First(edge - lowest);
  const auto at = [&](size_t i) { return triangles.begin() + static_cast<ptrdiff_t>(i); };
  std::nth_element(at(begin), at(middle), at(end),
                   [axis](const Leaf& a, const Leaf& b) { return a.middle[axis] < b.middle[axis]; });
  Sort(triangles, 2 * node + 1, begin, middle);
  Sort(triangles, 2 * node + 2, middle, end);
}

/// Takes over corners and points in their new order, and measures all nodes from below.
void TriangleTree::Keep(const Mesh& mesh, const std::vector<Leaf>& triangles) {
  constexpr uint32_t kNew = UINT32_MAX;
  std::vector<uint32_t> places(mesh.Vertices.size(), kNew);
  for (size_t i = 0; i < triangles.size(); i++) {
    for (size_t corner = 0; corner < 3; corner++) {
      const uint32_t index = mesh.Indices[triangles[i].first + corner];
      // A point shared by several triangles is stored once, and vertices that no kept triangle
      // uses are left out.
      if (places[index] == kNew) {
        places[index] = static_cast<uint32_t>(_points.size());
        _points.push_back(mesh.Vertices[index].Position);
      }
      _corners[i][corner] = places[index];
    }
  }
  _points.shrink_to_fit();

  const size_t lowest = (size_t{1} << _depth) - 1;
  // Backwards, since children have higher numbers than their parent and must be measured before
  // it.
  for (size_t node = _nodes.size(); node-- > 0;) {
    Bounds& bounds = _nodes[node];
    if (node < lowest) {
      const Bounds &a = _nodes[2 * node + 1], &b = _nodes[2 * node + 2];
      bounds = {glm::min(a.Low, b.Low), glm::max(a.High, b.High)};
      continue;
    }
    bounds = {glm::vec3(HUGE_VALF), glm::vec3(-HUGE_VALF)};
    for (size_t i = First(node - lowest); i < First(node - lowest + 1); i++) {
      for (const uint32_t point : _corners[i]) {
        bounds.Low = glm::min(bounds.Low, _points[point]);
        bounds.High = glm::max(bounds.High, _points[point]);
      }
    }
  }
}
