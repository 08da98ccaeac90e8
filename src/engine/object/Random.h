#pragma once
#include <cstdint>
#include <glm/vec3.hpp>

/// Random numbers, the same on every system for the same seed.
class Random {
 public:
  /// From the main thread's numbers: `b` is excluded.
  static int Range(int a, int b) { return Shared().Next(a, b); }
  /// Both ends are included.
  static float Range(float a, float b) { return Shared().Next(a, b); }
  /// Evenly within the sphere of radius 1, and on its surface.
  static glm::vec3 InSphere();
  static glm::vec3 OnSphere();
  /// For tests. Other code that needs a seed of its own makes a Random for it, and leaves these numbers alone.
  static void Seed(uint64_t seed) { Shared() = Random(seed); }

  explicit Random(uint64_t seed) : _state(seed) {}
  int Next(int a, int b);
  float Next(float a, float b);

 private:
  static Random& Shared();
  uint32_t Bits();

  uint64_t _state;
};
