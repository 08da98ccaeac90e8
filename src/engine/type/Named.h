#pragma once
#include "engine/type/Value.h"

Ref<Object> MakeObject(const Type& type);

/// An object that is a T. The class need only be named here: its description knows where it lies in the object.
template <class T>
Ref<T> AsNamed(const Ref<Object>& object) {
  return {object.Held(), static_cast<T*>(CastObject(object, TypeOf<T>()))};
}
