#pragma once
#include <array>
#include <vector>

#include "engine/render/Mesh.h"
#include "engine/render/Rect.h"

/// The triangles of a graphic while it is filled: clockwise as seen by the player.
class VertexList {
 public:
  std::vector<Vertex> Vertices;
  std::vector<uint32_t> Indices;
  /// How many of the first vertices lie behind the others, like a text's outline.
  size_t Behind = 0;

  void Clear();
  /// The triangles 0-1-2 and 2-3-0. Images begin at the bottom left, letters at the top left.
  void AddQuad(const std::array<Vertex, 4>& corners);
  /// An upright rectangle in an image's order.
  void AddQuad(const Rect& area, ColorBytes color, const Rect& texCoords);
  void AddTriangle(const Vertex& a, const Vertex& b, const Vertex& c);

  /// Three vertices for each triangle.
  std::vector<Vertex> Triangles() const;
};
