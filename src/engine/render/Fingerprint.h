#pragma once
#include <cstdint>
#include <string_view>
#include <type_traits>

/// One number for many things: it is equal when all of them are.
class Fingerprint {
 public:
  template <class T>
  requires std::has_unique_object_representations_v<T> || std::is_floating_point_v<T>
  void Add(const T& part) { AddBytes(&part, sizeof part); }
  void AddBytes(const void* bytes, size_t size) {
    const std::string_view read(static_cast<const char*>(bytes), size);
    Sum = (Sum ^ std::hash<std::string_view>()(read)) * 0x9E3779B97F4A7C15;
  }

  uint64_t Sum = 0;
};

/// Another number at each call, for contents that have changed.
inline uint64_t NewVersion() {
  static uint64_t last = 0;
  return ++last;
}
