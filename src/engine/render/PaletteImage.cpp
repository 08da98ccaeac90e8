#include "engine/render/PaletteImage.h"

#include <zlib.h>

#include <string>

#include "engine/type/Error.h"

/// A number of a PNG file: the highest byte comes first.
static uint32_t Number(std::string_view bytes) {
  uint32_t number = 0;
  for (int i = 0; i < 4; i++) number = number << 8 | static_cast<uint8_t>(bytes.at(i));
  return number;
}

/// Each row begins with the number of its filter. With palettes only 0 is used, which is none.
static std::vector<uint8_t> Unpack(const std::string& packed, size_t rowSize, int height) {
  std::vector<uint8_t> rows(rowSize * height);
  uLongf size = rows.size();
  const auto* from = reinterpret_cast<const Bytef*>(packed.data());
  if (uncompress(rows.data(), &size, from, packed.size()) != Z_OK || size != rows.size()) {
    throw FormatError("the picture is damaged.");
  }
  for (size_t row = 0; row < rows.size(); row += rowSize) {
    if (rows[row] != 0) throw FormatError("the picture's rows are filtered.");
  }
  return rows;
}

PaletteImage PaletteImage::Read(std::string_view png) {
  constexpr std::string_view kStart = "\x89PNG\r\n\x1a\n";
  constexpr size_t kAround = 12;  // length, name and sum of each part
  constexpr uint32_t kMost = 8192;
  if (!png.starts_with(kStart)) throw FormatError("it is no PNG file.");
  PaletteImage image;
  int bits = 0;
  std::string packed;
  for (png.remove_prefix(kStart.size()); png.size() >= kAround;) {
    const size_t length = Number(png);
    if (length > png.size() - kAround) break;
    const std::string_view name = png.substr(4, 4), part = png.substr(8, length);
    if (name == "IHDR" && length == 13) {
      const uint32_t width = Number(part), height = Number(part.substr(4));
      bits = part[8];
      const bool hasPalette = part[9] == 3, isInterlaced = part[12] != 0;
      if (!hasPalette || isInterlaced || bits < 1 || 8 % bits != 0 || width - 1 >= kMost || height - 1 >= kMost) {
        throw FormatError("the picture has no palette.");
      }
      image.Width = static_cast<int>(width);
      image.Height = static_cast<int>(height);
    } else if (name == "PLTE") {
      for (size_t i = 0; i + 2 < length; i += 3) {
        const auto at = [&](size_t byte) { return static_cast<uint8_t>(part[i + byte]); };
        image.Colors.emplace_back(at(0), at(1), at(2));
      }
    } else if (name == "IDAT") {
      packed += part;
    }
    png.remove_prefix(kAround + length);
  }
  if (bits == 0) throw FormatError("the picture is damaged.");

  const size_t rowSize = 1 + (static_cast<size_t>(image.Width) * bits + 7) / 8;
  const std::vector<uint8_t> rows = Unpack(packed, rowSize, image.Height);
  image.Pixels.reserve(static_cast<size_t>(image.Width) * image.Height);
  for (int y = image.Height; y-- > 0;) {
    const uint8_t* const row = &rows[rowSize * y + 1];
    for (int x = 0; x < image.Width; x++) {
      const int bit = x * bits;
      image.Pixels.push_back(row[bit / 8] >> (8 - bits - bit % 8) & ((1 << bits) - 1));
    }
  }
  image.Colors.resize(size_t{1} << bits);  // so that each number is one of them
  return image;
}
