#include "engine/object/Random.h"

#include <chrono>
#include <glm/gtc/constants.hpp>

/// The main thread's numbers, whose seed is the time.
Random& Random::Shared() {
  static Random random(std::chrono::system_clock::now().time_since_epoch().count());
  return random;
}

/// SplitMix64: each seed gives its own good sequence, neighbours too.
uint32_t Random::Bits() {
  uint64_t bits = _state += 0x9E3779B97F4A7C15;
  bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
  bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
  return static_cast<uint32_t>((bits ^ bits >> 31) >> 32);
}

glm::vec3 Random::OnSphere() {
  // On a sphere, slices of the same height have the same surface.
  const float height = Range(-1.0f, 1.0f), turn = Range(0.0f, glm::two_pi<float>());
  const float width = std::sqrt(1 - height * height);
  return {std::cos(turn) * width, std::sin(turn) * width, height};
}
glm::vec3 Random::InSphere() { return OnSphere() * std::cbrt(Range(0.0f, 1.0f)); }

int Random::Next(int a, int b) {
  if (b <= a) return a;
  const uint64_t span = static_cast<int64_t>(b) - a;
  return static_cast<int>(a + static_cast<int64_t>(span * Bits() >> 32));
}

float Random::Next(float a, float b) {
  constexpr uint32_t kMost = (1 << 24) - 1;  // as many as a float tells apart
  return std::lerp(a, b, static_cast<float>(Bits() >> 8) / kMost);
}
