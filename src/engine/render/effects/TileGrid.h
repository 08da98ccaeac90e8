#pragma once
#include "engine/render/Rect.h"

/// The pictures within a texture, in rows and columns. They count row by row from the top.
struct TileGrid {
  /// There is at least one tile, whatever is given, even if it is no number.
  explicit TileGrid(glm::vec2 tiles) : Tiles(glm::min(glm::max(glm::vec2(1), tiles), glm::vec2(kMost))) {}

  int Count() const { return Tiles.x * Tiles.y; }
  /// The part of `all` that a tile takes.
  Rect Area(int tile, const Rect& all = {{0, 0}, {1, 1}}) const {
    const glm::vec2 size = all.Size() / glm::vec2(Tiles);
    const glm::vec2 from = all.Min + size * glm::vec2(tile % Tiles.x, Tiles.y - 1 - tile / Tiles.x);
    return {from, from + size};
  }

  glm::ivec2 Tiles;

 private:
  static constexpr float kMost = 64;  // along a side
};
