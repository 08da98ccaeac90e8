#pragma once
#include <map>
#include <type_traits>

/// What a map has for a key; 0 or an empty value when the key is not there.
template <class K, class V>
const V& Find(const std::map<K, V>& entries, const std::type_identity_t<K>& key) {
  static const V none{};
  const auto entry = entries.find(key);
  return entry == entries.end() ? none : entry->second;
}
