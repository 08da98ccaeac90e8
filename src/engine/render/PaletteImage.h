#pragma once
#include <string_view>
#include <vector>

#include "engine/render/ColorBytes.h"

/// A picture of up to 256 colours, which its pixels name by their numbers. To recolour it, only the colours have to
/// change, not the pixels. It is read ten times faster than a `Texture`.
struct PaletteImage {
  /// Reads a PNG file with a palette and rows as they are, which is how tools write them. Throws FormatError.
  static PaletteImage Read(std::string_view png);

  int Width = 0, Height = 0;
  std::vector<ColorBytes> Colors;
  std::vector<uint8_t> Pixels;  // from the lower row up; each is the number of one of the colours
};
