#include "engine/render/drawing/SmoothEdges.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <glm/vec2.hpp>
#include <vector>

namespace {

/// A bit for each pixel, in words of 64. Zeros lie around the picture, so that nothing leads out of it.
class Bits {
 public:
  void Resize(int width, int height) {
    _stride = width / 64 + 3;
    _words.assign(static_cast<size_t>(_stride) * (height + 4), 0);
  }
  uint64_t* Row(int y) { return &_words[static_cast<size_t>(_stride) * (y + 2) + 1]; }
  /// The bits of 64 pixels, the first of which lies at this place.
  uint64_t At(glm::ivec2 place) const {
    const uint64_t* const words = &_words[static_cast<size_t>(_stride) * (place.y + 2) + 1 + (place.x >> 6)];
    const int skipped = place.x & 63;
    return words[0] >> skipped | words[1] << 1 << (63 - skipped);
  }

 private:
  std::vector<uint64_t> _words;
  int _stride = 0;
};

/// Marks where a row of pixels clearly differs from as many others.
void Compare(const ColorBytes* row, const ColorBytes* other, int width, uint64_t* found) {
  constexpr uint32_t kClear = 0x00F0F0F0;  // a difference of 16 in one of the colours
  const auto* a = reinterpret_cast<const uint8_t*>(row);
  const auto* b = reinterpret_cast<const uint8_t*>(other);
  constexpr int kStep = 64;
  alignas(64) uint8_t differences[kStep * 4];
  alignas(64) uint8_t clear[kStep];
  for (int x = 0; x < width; x += kStep) {
    const int count = std::min(kStep, width - x);
    for (int i = 0; i < count * 4; i++) {
      differences[i] =
          static_cast<uint8_t>(std::max(a[x * 4 + i], b[x * 4 + i]) - std::min(a[x * 4 + i], b[x * 4 + i]));
    }
    for (int i = 0; i < count; i++) {
      uint32_t pixel;
      std::memcpy(&pixel, differences + i * 4, 4);
      clear[i] = (pixel & kClear) != 0;
    }
    std::fill(clear + count, clear + kStep, 0);
    uint64_t bits = 0;
    for (int i = 0; i < kStep; i += 8) {
      uint64_t eight;
      std::memcpy(&eight, clear + i, 8);
      bits |= (eight * 0x0102040810204080) >> 56 << i;  // the lowest bits of eight bytes, side by side
    }
    found[x / kStep] = bits;
  }
}

/// Mixes in `share` of 256 parts of the other colour.
ColorBytes Mix(ColorBytes color, ColorBytes other, int share) {
  const auto mix = [&](uint8_t from, uint8_t to) { return static_cast<uint8_t>(from + (to - from) * share / 256); };
  return {mix(color.r, other.r), mix(color.g, other.g), mix(color.b, other.b), color.a};
}

/// Smooths a straight border of this length, from its end at `pixel` to its middle, as if it began half a pixel aside.
/// `step` leads along the border, `across` from the pixels that change to those beyond it.
void SmoothEnd(ColorBytes* pixel, int length, ptrdiff_t step, ptrdiff_t across) {
  const float half = static_cast<float>(length) * 0.5f;
  const auto areaTo = [&](float place) {
    const float way = std::min(place, half);
    return (way - way * way / static_cast<float>(length)) * 128;
  };
  for (int i = 0; i < (length + 1) / 2; i++, pixel += step) {
    const float area = areaTo(static_cast<float>(i + 1)) - areaTo(static_cast<float>(i));
    *pixel = Mix(*pixel, pixel[across], static_cast<int>(area));
  }
}

/// Smooths the borders that lead `along` rows or columns, where `other` has those that cross them.
void SmoothBorders(std::span<ColorBytes> pixels, int width, const Bits& borders, const Bits& other, glm::ivec2 along) {
  const glm::ivec2 across(along.y, along.x);
  const ptrdiff_t step = along.x + along.y * width, beyond = across.x + across.y * width;
  const int height = static_cast<int>(pixels.size()) / width;
  for (glm::ivec2 place(0); place.y < height; place.y++) {
    for (place.x = 0; place.x < width; place.x += 64) {
      const uint64_t here = borders.At(place);
      if (!here) continue;
      for (const int way : {-1, 1}) {
        // Behind its end the border may go on one pixel to this side or to the other. Where it goes further it has a
        // corner, which stays sharp.
        const glm::ivec2 behind = way < 0 ? place - along : place;
        const uint64_t near = other.At(behind) & ~other.At(behind - across);
        const uint64_t far = other.At(behind + across) & ~other.At(behind + across * 2);
        uint64_t ends = here & ~borders.At(place + along * way) & (near ^ far);
        for (; ends; ends &= ends - 1) {
          const int bit = std::countr_zero(ends);
          const glm::ivec2 end(place.x + bit, place.y);
          int length = 1;
          while (borders.At(end - along * (way * length)) & 1) length++;
          ColorBytes* const pixel = &pixels[static_cast<size_t>(end.y) * width + end.x];
          if (near >> bit & 1) {
            SmoothEnd(pixel, length, -way * step, beyond);
          } else {
            SmoothEnd(pixel + beyond, length, -way * step, -beyond);
          }
        }
      }
    }
  }
}

}  // namespace

void SmoothEdges(std::span<ColorBytes> pixels, int width) {
  const int height = static_cast<int>(pixels.size()) / width;
  static Bits beside, above;  // where a pixel differs clearly from the next one of its row, or of its column
  beside.Resize(width, height);
  above.Resize(width, height);
  for (int y = 0; y < height; y++) {
    const ColorBytes* const row = &pixels[static_cast<size_t>(y) * width];
    Compare(row, row + 1, width - 1, beside.Row(y));
    if (y + 1 < height) Compare(row, row + width, width, above.Row(y));
  }
  SmoothBorders(pixels, width, above, beside, {1, 0});
  SmoothBorders(pixels, width, beside, above, {0, 1});
}
