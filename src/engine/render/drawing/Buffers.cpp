/*
 * Manages a vertex array with its two buffers. `MakeBuffers` ties both to the layout,
 * `FillBuffers` relies on that tie for the indices, and `FreeBuffers` ends it.
 */
#include "engine/render/drawing/Buffers.h"

void MakeBuffers(unsigned& layout, unsigned (&buffers)[2], size_t cornerSize, std::span<const CornerPart> parts) {
  glGenVertexArrays(1, &layout);
  glGenBuffers(2, buffers);
  glBindVertexArray(layout);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  // The bound layout remembers this buffer, unlike the one for corners, which each attribute
  // remembers.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
  for (GLuint place = 0; place < parts.size(); place++) {
    const auto& [numbers, type, offset] = parts[place];
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, numbers, type, type == GL_UNSIGNED_BYTE, static_cast<GLsizei>(cornerSize),
                          reinterpret_cast<void*>(offset));
  }
}

void FillBuffers(const unsigned (&buffers)[2], std::span<const std::byte> corners, std::span<const uint32_t> indices) {
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size()), corners.data(), GL_STREAM_DRAW);
  // This fills the index buffer of whichever layout is bound; with another one bound, that one's
  // indices would be overwritten.
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(), GL_STREAM_DRAW);
}

void FreeBuffers(unsigned layout, const unsigned (&buffers)[2]) {
  // A layout of 0 was never made.
  if (!layout || !HasCard()) return;
  glDeleteVertexArrays(1, &layout);
  glDeleteBuffers(2, buffers);
}
