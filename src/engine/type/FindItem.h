#pragma once
#include <cstddef>
#include <optional>
#include <type_traits>

/// What an array in the order of an enumeration has for an enumerator; none for any other number. Enumerations may hold
/// one: tables, templates, other players and servers' scripts bring it.
template <class T, size_t N, class E>
requires std::is_enum_v<E>
constexpr std::optional<T> FindItem(const T (&items)[N], E enumerator) {
  const auto place = static_cast<size_t>(enumerator);
  return place < N ? std::optional<T>(items[place]) : std::nullopt;
}
