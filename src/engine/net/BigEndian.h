#pragma once
#include <bit>
#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/type/Error.h"

/// Numbers as they are sent: the highest byte first.
namespace BigEndian {

template <class T>
using Bits = std::conditional_t<
    sizeof(T) == 1, uint8_t,
    std::conditional_t<sizeof(T) == 2, uint16_t, std::conditional_t<sizeof(T) == 4, uint32_t, uint64_t>>>;

template <class T>
void Put(std::string& to, T number) {
  const auto bits = std::bit_cast<Bits<T>>(number);
  for (int shift = 8 * (sizeof(T) - 1); shift >= 0; shift -= 8) to += static_cast<char>(bits >> shift);
}

inline std::string_view Cut(std::string_view& from, size_t size) {
  if (size > from.size()) throw Error("A record is cut off.");
  const std::string_view taken = from.substr(0, size);
  from.remove_prefix(size);
  return taken;
}
/// Throws for an infinite number and for NaN, since no code here reckons with them.
template <class T>
T Take(std::string_view& from) {
  uint64_t bits = 0;
  for (const char byte : Cut(from, sizeof(T))) bits = bits << 8 | static_cast<uint8_t>(byte);
  const T number = std::bit_cast<T>(static_cast<Bits<T>>(bits));
  if constexpr (std::is_floating_point_v<T>) {
    if (!std::isfinite(number)) throw Error("A record has a number that is none.");
  }
  return number;
}

}  // namespace BigEndian
