#include "engine/render/Hsv.h"

Hsv::Hsv(Color color) {
  const auto [low, high] = std::minmax({color.r, color.g, color.b});
  const float range = high - low;
  Brightness = high;
  Saturation = high > 0 ? range / high : 0;
  if (range <= 0) {
    Hue = 0;
  } else if (high == color.r) {
    Hue = (color.g - color.b) / range / 6;
  } else if (high == color.g) {
    Hue = (2 + (color.b - color.r) / range) / 6;
  } else {
    Hue = (4 + (color.r - color.g) / range) / 6;
  }
  if (Hue < 0) Hue++;
}

Hsv::operator Color() const {
  const auto part = [&](float turn) {
    const float place = std::fmod(Hue * 6 + turn, 6.0f);
    return Brightness * (1 - Saturation * std::clamp(std::min(place, 4 - place), 0.0f, 1.0f));
  };
  return {part(5), part(3), part(1), 1};
}
