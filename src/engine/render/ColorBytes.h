/*
 * Converts colours between floats and four bytes, implicitly in both directions. The default is
 * opaque white.
 */
#pragma once
#include <algorithm>
#include <cstdint>

#include "engine/type/Value.h"

/// A colour as pixels and vertices keep it.
struct ColorBytes {
  ColorBytes() = default;
  ColorBytes(uint8_t red, uint8_t green, uint8_t blue, uint8_t alpha = 255) : r(red), g(green), b(blue), a(alpha) {}
  /// Clamped, times 255, rounded.
  ColorBytes(Color color) : r(Byte(color.r)), g(Byte(color.g)), b(Byte(color.b)), a(Byte(color.a)) {}
  operator Color() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }

  uint8_t r = 255, g = 255, b = 255, a = 255;
  friend bool operator==(const ColorBytes&, const ColorBytes&) = default;

 private:
  // The cast cuts off the fraction, so adding 0.5 rounds to the nearest: 0.5 becomes 127.5 + 0.5 =
  // 128.
  static uint8_t Byte(float part) { return static_cast<uint8_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); }
};
