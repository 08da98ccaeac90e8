#pragma once
#include "engine/type/Value.h"

/// An argument that only scripts pass: no call in C++ chooses a method that takes it.
struct FromScript {
  Value Passed;
  bool Given = false;
};
template <>
struct ValueForm<FromScript> {
  static constexpr bool Implicit = false;
  static Value Make(const FromScript& v) { return v.Passed; }
  static std::optional<FromScript> Read(const Value& value) { return FromScript{value, true}; }
  static FromScript Strict(const Value& value) { return {value, true}; }
};
