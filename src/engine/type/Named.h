#pragma once
#include "engine/type/Value.h"

Ref<Object> MakeObject(const Type& type);

/// The object as a T, or none. A forward declaration of T is enough: its description knows where it lies in the object.
template <class T>
Ref<T> AsNamed(const Ref<Object>& object) {
  return {object.Held(), static_cast<T*>(CastObject(object, TypeOf<T>()))};
}
