#include "engine/render/Mesh.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/object/Maths.h"
#include "engine/render/drawing/Buffers.h"

Mesh::~Mesh() { FreeBuffers(_layout, _buffers); }

Ref<Mesh> Mesh::Quad(float width, float height) {
  auto mesh = New<Mesh>();
  for (const glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(0, 1), glm::vec2(1, 1), glm::vec2(1, 0)}) {
    const glm::vec2 place = (corner - 0.5f) * glm::vec2(width, height);
    mesh->Vertices.push_back({.Position = {place, 0}, .Color = {}, .TexCoord = corner});
  }
  mesh->Indices = {0, 1, 2, 2, 3, 0};
  return mesh;
}

Ref<Mesh> Mesh::Merge(const std::vector<Part>& parts) {
  auto merged = New<Mesh>();
  merged->KeepsVertices = false;
  for (const Part& part : parts) {
    if (!part.Mesh) continue;
    const glm::mat3 turn(part.Place), turnNormals = glm::inverseTranspose(turn);
    const auto first = static_cast<uint32_t>(merged->Vertices.size());
    for (Vertex vertex : part.Mesh->Vertices) {
      vertex.Position = part.Place * glm::vec4(vertex.Position, 1);
      vertex.Normal = ::Normal(turnNormals * vertex.Normal);
      vertex.Tangent = glm::vec4(::Normal(turn * glm::vec3(vertex.Tangent)), vertex.Tangent.w);
      merged->Vertices.push_back(vertex);
    }
    const size_t firstIndex = merged->Indices.size();
    for (const uint32_t index : part.Mesh->Indices) merged->Indices.push_back(first + index);
    if (glm::determinant(turn) >= 0) continue;
    // A mirrored triangle would show its other side.
    for (size_t i = firstIndex; i + 2 < merged->Indices.size(); i += 3) {
      std::swap(merged->Indices[i + 1], merged->Indices[i + 2]);
    }
  }
  return merged;
}

void Mesh::Measure() {
  if (_isMeasured || Vertices.empty()) return;
  glm::vec3 low = Vertices.front().Position, high = low;
  for (const Vertex& vertex : Vertices) {
    low = glm::min(low, vertex.Position);
    high = glm::max(high, vertex.Position);
  }
  _around = {(low + high) * 0.5f, glm::length(high - low) * 0.5f};
  _hasColors = !std::ranges::all_of(Vertices, [](const Vertex& vertex) { return vertex.Color == ColorBytes(); });
  _isMeasured = true;
}

const Sphere& Mesh::Around() {
  Measure();
  return _around;
}

bool Mesh::HasColors() {
  Measure();
  return _hasColors;
}

static constexpr CornerPart kParts[] = {
    {3, GL_FLOAT, offsetof(Vertex, Position)}, {4, GL_UNSIGNED_BYTE, offsetof(Vertex, Color)},
    {2, GL_FLOAT, offsetof(Vertex, TexCoord)}, {3, GL_FLOAT, offsetof(Vertex, Normal)},
    {4, GL_FLOAT, offsetof(Vertex, Tangent)},
};

void Mesh::Bind() {
  if (!_layout) MakeBuffers(_layout, _buffers, sizeof(Vertex), kParts);
  glBindVertexArray(_layout);
  if (!_stale) return;
  _stale = false;
  _count = static_cast<int>(Indices.size());
  FillBuffers(_buffers, std::as_bytes(std::span(Vertices)), Indices);
  if (KeepsVertices) return;
  Measure();
  Vertices = std::vector<Vertex>();  // "{}" would empty them and keep the memory
  Indices = std::vector<uint32_t>();
}
