#include "engine/render/drawing/Batch.h"

#include "engine/render/Fingerprint.h"
#include "engine/render/drawing/Card.h"

Batch::~Batch() {
  if (!_layout || !HasCard()) return;
  glDeleteVertexArrays(1, &_layout);
  glDeleteBuffers(2, _buffers);
}

void Batch::AddPicture(const Silhouette& silhouette, const Rect& part, glm::vec3 corner, glm::vec3 right, glm::vec3 up,
                       ColorBytes color) {
  const auto first = static_cast<uint32_t>(_corners.size());
  const glm::vec2 size = part.Size();
  _width = std::max(_width, glm::length(right) / size.x);
  for (const glm::vec2 at : silhouette) {
    _corners.push_back({corner + right * at.x + up * at.y, color, part.Min + size * at});
  }
  for (uint32_t i = 2; i < silhouette.size(); i++) _indices.insert(_indices.end(), {first, first + i - 1, first + i});
}

void Batch::AddRibbon(std::span<const Corner> corners) {
  const auto first = static_cast<uint32_t>(_corners.size()), count = static_cast<uint32_t>(corners.size());
  _corners.insert(_corners.end(), corners.begin(), corners.end());
  for (uint32_t i = first; i + 3 < first + count; i += 2) {
    _indices.insert(_indices.end(), {i, i + 1, i + 2, i + 2, i + 1, i + 3});
  }
}

uint64_t Batch::Print() const {
  Fingerprint print;
  print.AddBytes(_corners.data(), _corners.size() * sizeof(Corner));
  return print.Sum;
}

void Batch::Bind() { glBindVertexArray(_layout); }

void Batch::Send() {
  if (!_layout) {
    glGenVertexArrays(1, &_layout);
    glGenBuffers(2, _buffers);
    glBindVertexArray(_layout);
    glBindBuffer(GL_ARRAY_BUFFER, _buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _buffers[1]);
    const auto add = [](GLuint place, int parts, GLenum type, size_t offset) {
      glEnableVertexAttribArray(place);
      glVertexAttribPointer(place, parts, type, type == GL_UNSIGNED_BYTE, sizeof(Corner),
                            reinterpret_cast<void*>(offset));
    };
    add(0, 3, GL_FLOAT, offsetof(Corner, Place));
    add(1, 4, GL_UNSIGNED_BYTE, offsetof(Corner, Color));
    add(2, 2, GL_FLOAT, offsetof(Corner, TexCoord));
  }
  glBindVertexArray(_layout);
  glBindBuffer(GL_ARRAY_BUFFER, _buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, _corners.size() * sizeof(Corner), _corners.data(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, _indices.size() * sizeof(uint32_t), _indices.data(), GL_STREAM_DRAW);
}
