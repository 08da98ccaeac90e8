#include "engine/render/Mesh.h"

#include <glm/gtc/matrix_inverse.hpp>

#include "engine/object/Maths.h"
#include "engine/render/drawing/Card.h"

Mesh::~Mesh() {
  if (!_layout || !HasCard()) return;
  glDeleteVertexArrays(1, &_layout);
  glDeleteBuffers(2, _buffers);
}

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
    // What is mirrored shows its other side.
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
  _bounds = {(low + high) * 0.5f, glm::length(high - low) * 0.5f};
  _hasColors = !std::ranges::all_of(Vertices, [](const Vertex& vertex) { return vertex.Color == ColorBytes(); });
  _isMeasured = true;
}

const glm::vec4& Mesh::Bounds() {
  Measure();
  return _bounds;
}

bool Mesh::HasColors() {
  Measure();
  return _hasColors;
}

void Mesh::Bind() {
  if (!_layout) {
    glGenVertexArrays(1, &_layout);
    glGenBuffers(2, _buffers);
    glBindVertexArray(_layout);
    glBindBuffer(GL_ARRAY_BUFFER, _buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _buffers[1]);
    const auto add = [](GLuint place, int parts, GLenum type, size_t offset) {
      glEnableVertexAttribArray(place);
      glVertexAttribPointer(place, parts, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                            reinterpret_cast<void*>(offset));
    };
    add(0, 3, GL_FLOAT, offsetof(Vertex, Position));
    add(1, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, Color));
    add(2, 2, GL_FLOAT, offsetof(Vertex, TexCoord));
    add(3, 3, GL_FLOAT, offsetof(Vertex, Normal));
    add(4, 4, GL_FLOAT, offsetof(Vertex, Tangent));
  }
  glBindVertexArray(_layout);
  if (!_stale) return;
  _stale = false;
  _count = static_cast<int>(Indices.size());
  // New memory each time: the card may still be drawing from the old one.
  glBindBuffer(GL_ARRAY_BUFFER, _buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, Vertices.size() * sizeof(Vertex), Vertices.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, Indices.size() * sizeof(uint32_t), Indices.data(), GL_STREAM_DRAW);
  if (KeepsVertices) return;
  Measure();
  Vertices = {};
  Indices = {};
}
