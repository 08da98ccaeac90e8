#pragma once
#include <glm/vec2.hpp>
#include <string>

/// A range of numbers, both ends included. A lower end above the upper one comes down to it.
struct Threshold {
  Threshold() = default;
  Threshold(float min, float max) : Min(min), Max(max) { Validate(); }
  Threshold(glm::vec2 ends) : Threshold(ends.x, ends.y) {}

  float Min = 0;
  float Max = 0;

  /// After the ends were set one by one.
  void Validate() {
    if (Min > Max) Min = Max;
  }
  bool InRange(float v) const { return Min <= v && v <= Max; }
  float Clamp(float v) const { return v < Min ? Min : v > Max ? Max : v; }
  /// 0 at the lower end, 1 at the upper one; beyond them outside 0..1.
  float Progress(float v) const { return (v - Min) / (Max - Min); }
  float Progress01(float v) const { return v >= Max ? 1 : v <= Min ? 0 : Progress(v); }
  std::string ToString() const;

  friend bool operator==(const Threshold&, const Threshold&) = default;
};
