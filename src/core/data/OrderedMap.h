#pragma once
#include <algorithm>
#include <initializer_list>
#include <utility>
#include <vector>

#include "engine/type/Value.h"

/// A small map whose entries stay in the order in which they came. What it has of `std::map` does the same.
template <class K, class V>
class OrderedMap {
 public:
  using key_type = K;
  using mapped_type = V;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<std::pair<K, V>> entries) : _entries(entries) {}
  bool operator==(const OrderedMap&) const = default;

  size_t size() const { return _entries.size(); }
  bool empty() const { return _entries.empty(); }
  auto begin() { return _entries.begin(); }
  auto begin() const { return _entries.begin(); }
  auto end() { return _entries.end(); }
  auto end() const { return _entries.end(); }
  auto find(const K& key) { return std::ranges::find(_entries, key, &std::pair<K, V>::first); }
  auto find(const K& key) const { return std::ranges::find(_entries, key, &std::pair<K, V>::first); }
  bool contains(const K& key) const { return find(key) != end(); }

  auto emplace(const K& key, V value) {
    const auto known = find(key);
    const bool isNew = known == end();
    return std::pair(isNew ? _entries.insert(known, {key, std::move(value)}) : known, isNew);
  }
  V& operator[](const K& key) { return emplace(key, V()).first->second; }
  void insert_or_assign(const K& key, V value) { (*this)[key] = std::move(value); }
  void erase(const K& key) {
    std::erase_if(_entries, [&](const auto& entry) { return entry.first == key; });
  }

 private:
  std::vector<std::pair<K, V>> _entries;
};

template <class K, class V>
struct ValueForm<OrderedMap<K, V>> : MapForm<OrderedMap<K, V>> {};
