#include "engine/render/Mesh.h"

#include "engine/render/Card.h"
#include "engine/type/Log.h"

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

Ref<Mesh> Mesh::Merge(const std::vector<Part>&) { return NotBuilt("Mesh.Merge"); }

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
  // New memory each time: the card may still be drawing from the old one.
  glBindBuffer(GL_ARRAY_BUFFER, _buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, Vertices.size() * sizeof(Vertex), Vertices.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, Indices.size() * sizeof(uint32_t), Indices.data(), GL_STREAM_DRAW);
}
