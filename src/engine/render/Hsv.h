#pragma once
#include "engine/type/Value.h"

/// A colour by its hue, saturation and brightness, each 0..1.
struct Hsv {
  Hsv(float hue, float saturation, float brightness) : Hue(hue), Saturation(saturation), Brightness(brightness) {}
  explicit Hsv(Color color);
  operator Color() const;

  float Hue, Saturation, Brightness;
};
