#include "engine/render/drawing/Batch.h"

#include "engine/render/Fingerprint.h"
#include "engine/render/drawing/Buffers.h"

Batch::~Batch() { FreeBuffers(_layout, _buffers); }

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

static constexpr CornerPart kParts[] = {
    {3, GL_FLOAT, offsetof(Batch::Corner, Place)},
    {4, GL_UNSIGNED_BYTE, offsetof(Batch::Corner, Color)},
    {2, GL_FLOAT, offsetof(Batch::Corner, TexCoord)},
};

void Batch::Send() {
  if (!_layout) MakeBuffers(_layout, _buffers, sizeof(Corner), kParts);
  glBindVertexArray(_layout);
  FillBuffers(_buffers, std::as_bytes(std::span(_corners)), _indices);
}
