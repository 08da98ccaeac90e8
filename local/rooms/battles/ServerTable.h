#pragma once
#include "engine/type/Object.h"

/// A table that no client asks for, so `CfgDataCollection` doesn't have it.
template <class T>
const T& ServerTable() {
  static const Ref<T> table = [] {
    const auto loaded = New<T>();
    loaded->LoadConfig();
    return loaded;
  }();
  return *table;
}
