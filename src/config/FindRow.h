#pragma once
#include <algorithm>
#include <vector>

#include "engine/type/Object.h"

/// The first row whose field has this value; none when there is none.
template <class T, class C, class V>
Ref<T> FindRow(const std::vector<Ref<T>>& rows, V C::*field, const std::type_identity_t<V>& value) {
  const auto row = std::ranges::find(rows, value, [=](const Ref<T>& row) { return (*row).*field; });
  return row == rows.end() ? nullptr : *row;
}
