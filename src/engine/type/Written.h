#pragma once
#include <string_view>

#include "engine/type/Value.h"

void LogUnwritten(std::string_view function);
Ref<Object> MakeObject(const Type& type);

/// Whether the class T, which need only be named here, has been written. While it hasn't, the log says so once.
template <class T>
bool IsWritten() {
  if (&Description<T>::Get) return true;
  LogUnwritten(__PRETTY_FUNCTION__);  // "... [T = BulletinProfile]"
  return false;
}

/// A new object of such a class, or none.
template <class T>
Ref<T> MakeIfWritten() {
  if (!IsWritten<T>()) return nullptr;
  const Ref<Object> made = MakeObject(TypeOf<T>());
  return {made.Held(), static_cast<T*>(CastObject(made, TypeOf<T>()))};
}
