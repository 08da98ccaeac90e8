#include "engine/render/drawing/SmoothEdges.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <vector>

namespace {

/// Where a pixel differs clearly from the next one of its row, or of its column.
struct Borders {
  std::vector<uint8_t> Beside, Above;
};

/// Of one row, against the same number of other pixels. `found` has a byte for each, 0 where they are alike.
void Compare(const ColorBytes* row, const ColorBytes* other, int width, uint8_t* found) {
  constexpr uint32_t kClear = 0x00F0F0F0;  // a difference of 16 in one of the colours
  const auto* a = reinterpret_cast<const uint8_t*>(row);
  const auto* b = reinterpret_cast<const uint8_t*>(other);
  constexpr int kStep = 64;
  alignas(64) uint8_t differences[kStep * 4];
  for (int x = 0; x < width; x += kStep) {
    const int count = std::min(kStep, width - x);
    for (int i = 0; i < count * 4; i++) {
      differences[i] =
          static_cast<uint8_t>(std::max(a[x * 4 + i], b[x * 4 + i]) - std::min(a[x * 4 + i], b[x * 4 + i]));
    }
    for (int i = 0; i < count; i++) {
      uint32_t pixel;
      std::memcpy(&pixel, differences + i * 4, 4);
      found[x + i] = (pixel & kClear) != 0;
    }
  }
}

/// `share` of 256 parts.
ColorBytes Mix(ColorBytes color, ColorBytes other, int share) {
  const auto mix = [&](uint8_t from, uint8_t to) { return static_cast<uint8_t>(from + (to - from) * share / 256); };
  return {mix(color.r, other.r), mix(color.g, other.g), mix(color.b, other.b), color.a};
}

/// The border between a row of pixels and the next one, as far as it is straight. `step` leads along it, `across` to
/// the other side. At its ends it may go on a pixel to this side (-1) or to the other (1).
void Smooth(ColorBytes* pixel, int length, ptrdiff_t step, ptrdiff_t across, int first, int last) {
  // As if it led from half a pixel aside in to its middle. So much lies there between its end and a place.
  const float half = static_cast<float>(length) * 0.5f;
  const auto areaTo = [&](float place) {
    const float way = std::min(place, half);
    return (way - way * way / static_cast<float>(length)) * 128;
  };
  const auto mix = [&](int place, int side, float area) {
    ColorBytes& own = pixel[place * step + (side < 0 ? 0 : across)];
    own = Mix(own, pixel[place * step + (side < 0 ? across : 0)], static_cast<int>(area));
  };
  const int reach = (length + 1) / 2;
  for (int i = 0; i < reach; i++) {
    const float area = areaTo(static_cast<float>(i + 1)) - areaTo(static_cast<float>(i));
    if (first) mix(i, first, area);
    if (last) mix(length - 1 - i, last, area);
  }
}

}  // namespace

void SmoothEdges(std::span<ColorBytes> pixels, int width) {
  const int height = static_cast<int>(pixels.size()) / width;
  static Borders borders;
  auto& [beside, above] = borders;
  beside.resize(pixels.size() + 8);
  above.resize(pixels.size() + 8);
  for (int y = 0; y < height; y++) {
    const size_t row = static_cast<size_t>(y) * width;
    Compare(&pixels[row], &pixels[row] + 1, width - 1, &beside[row]);
    beside[row + width - 1] = 0;
    if (y + 1 < height) Compare(&pixels[row], &pixels[row + width], width, &above[row]);
  }
  std::fill(above.end() - 8 - width, above.end(), 0);
  std::fill(beside.end() - 8, beside.end(), 0);

  const auto forEach = [&](const std::vector<uint8_t>& found, auto take) {
    for (size_t i = 0; i < pixels.size(); i += 8) {
      uint64_t eight;
      std::memcpy(&eight, &found[i], 8);
      for (; eight; eight &= eight - 1) take(i + std::countr_zero(eight) / 8);
    }
  };
  // How the border goes on behind its end: a pixel to the side of `place` (-1) or to the other one (1). Where it goes
  // further than that it has a corner, which stays sharp.
  const auto turn = [&](const std::vector<uint8_t>& found, size_t place, size_t across) {
    const auto at = [&](size_t index) { return index < pixels.size() && found[index]; };
    const bool here = at(place) && !at(place - across), there = at(place + across) && !at(place + 2 * across);
    return there - here;
  };
  size_t next = 0;
  forEach(above, [&](size_t first) {
    if (first < next) return;
    const size_t end = first / width * width + width;
    size_t last = first;
    while (last + 1 < end && above[last + 1]) last++;
    next = last + 1;
    const int before = first % width ? turn(beside, first - 1, width) : 0, after = turn(beside, last, width);
    if (before || after) Smooth(&pixels[first], static_cast<int>(last - first) + 1, 1, width, before, after);
  });
  forEach(beside, [&](size_t first) {
    if (first >= static_cast<size_t>(width) && beside[first - width]) return;
    size_t last = first;
    while (last + width < pixels.size() && beside[last + width]) last += width;
    const int before = first >= static_cast<size_t>(width) ? turn(above, first - width, 1) : 0,
              after = turn(above, last, 1);
    if (before || after) Smooth(&pixels[first], static_cast<int>((last - first) / width) + 1, width, 1, before, after);
  });
}
