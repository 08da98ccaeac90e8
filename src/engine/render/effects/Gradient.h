#pragma once
#include <vector>

#include "engine/type/Value.h"

/// Colours along a way from 0 to 1. Between two keys they mix, outside them the nearest holds.
class Gradient {
 public:
  struct ColorKey {
    float Time = 0;
    ::Color Color;
  };
  struct AlphaKey {
    float Time = 0;
    float Alpha = 1;
  };
  /// By time.
  std::vector<ColorKey> Colors;
  /// Without any, the colours' own alpha counts.
  std::vector<AlphaKey> Alphas;

  /// White without keys.
  Color At(float time) const;
};
