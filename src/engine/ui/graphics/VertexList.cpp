/*
 * Collects vertices, and indices that join them into triangles. Each Add method appends its own
 * vertices and counts its indices from the length the list had before.
 */
#include "engine/ui/graphics/VertexList.h"

void VertexList::Clear() {
  Vertices.clear();
  Indices.clear();
  Behind = 0;
}

void VertexList::AddQuad(const std::array<Vertex, 4>& corners) {
  // Taken before the vertices go in: with 8 already there, the quad's indices are 8, 9, 10, 10,
  // 11, 8.
  const auto first = static_cast<uint32_t>(Vertices.size());
  Vertices.insert(Vertices.end(), corners.begin(), corners.end());
  Indices.insert(Indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
}

void VertexList::AddQuad(const Rect& area, ColorBytes color, const Rect& texCoords) {
  const auto corner = [&](float x, float y, float u, float v) {
    return Vertex{.Position = {x, y, 0}, .Color = color, .TexCoord = {u, v}};
  };
  const auto& [min, max] = area;
  AddQuad(
      {corner(min.x, min.y, texCoords.Min.x, texCoords.Min.y), corner(min.x, max.y, texCoords.Min.x, texCoords.Max.y),
       corner(max.x, max.y, texCoords.Max.x, texCoords.Max.y), corner(max.x, min.y, texCoords.Max.x, texCoords.Min.y)});
}

void VertexList::AddTriangle(const Vertex& a, const Vertex& b, const Vertex& c) {
  const auto first = static_cast<uint32_t>(Vertices.size());
  Vertices.insert(Vertices.end(), {a, b, c});
  Indices.insert(Indices.end(), {first, first + 1, first + 2});
}

// Corners that triangles share are written out again, so a quad's four vertices become six.
std::vector<Vertex> VertexList::Triangles() const {
  std::vector<Vertex> triangles;
  triangles.reserve(Indices.size());
  for (const uint32_t index : Indices) triangles.push_back(Vertices[index]);
  return triangles;
}
