#pragma once
#include <cstdint>
#include <optional>

#include "engine/render/Texture.h"
#include "engine/ui/text/Font.h"

/// The picture that all drawn letters share. Each is drawn once for each size, pixel by pixel, so that it is sharp on
/// every screen.
class GlyphAtlas {
 public:
  static const Ref<Texture>& Picture();
  /// Counts the times when the picture was full and began anew: all letters have moved then.
  static int Version();

  static const Font::Glyph* Find(uint64_t key);
  /// `coverage` has a byte for each pixel, from the top down; `area` is its place as seen from the pen.
  static const Font::Glyph& Add(uint64_t key, const uint8_t* coverage, int stride, const Rect& area);
};
