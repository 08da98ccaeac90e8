#pragma once
#include "engine/type/Value.h"

Ref<Object> MakeObject(const Type& type);

/// A new object of the class T, which need only be named here: its description makes it.
template <class T>
Ref<T> MakeNamed() {
  const Ref<Object> made = MakeObject(TypeOf<T>());
  return {made.Held(), static_cast<T*>(CastObject(made, TypeOf<T>()))};
}
