#pragma once
#include <cstddef>
#include <cstdint>
#include <span>

#include "engine/render/drawing/Card.h"

// Triangles on the graphics card: one buffer for their corners, one for the indices. The layout tells how corners lie
// in theirs.

/// One value that each corner has: its place in this list is its location in the shaders. Bytes are shares of 255.
struct CornerPart {
  int Numbers;
  GLenum Type;
  size_t Offset;
};
void MakeBuffers(unsigned& layout, unsigned (&buffers)[2], size_t cornerSize, std::span<const CornerPart> parts);
/// Needs the layout to be bound. The memory is new each time: the card may still be drawing from the old one.
void FillBuffers(const unsigned (&buffers)[2], std::span<const std::byte> corners, std::span<const uint32_t> indices);
void FreeBuffers(unsigned layout, const unsigned (&buffers)[2]);
