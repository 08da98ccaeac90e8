#pragma once
#include <utility>

#include "engine/type/ValueForm.h"

/// A public field whose owner hears of each change. It reads like a plain one.
///   Marked<int, &Image::MarkVertices> Sides{this, 4};
template <class T, auto Mark>
class Marked;
template <class T, class Owner, void (Owner::*Mark)()>
class Marked<T, Mark> {
 public:
  explicit Marked(Owner* owner, T value = {}) : _owner(owner), _value(std::move(value)) {}
  Marked(const Marked&) = delete;
  Marked& operator=(T value) {
    if (_value == value) return *this;
    _value = std::move(value);
    (_owner->*Mark)();
    return *this;
  }
  /// Takes the value; the owner stays.
  Marked& operator=(const Marked& other) { return *this = other._value; }

  /// For changes by the owner itself, which needs no notice of them.
  void Keep(T value) { _value = std::move(value); }

  // Templates don't use this conversion: call `Get` for them.
  operator const T&() const { return _value; }
  friend bool operator==(const Marked& a, const T& b) { return a._value == b; }
  const T& Get() const { return _value; }
  /// Reaches into a record or a reference: `label.Style->Size`.
  auto operator->() const {
    if constexpr (requires { _value.operator->(); }) {
      return _value.operator->();
    } else {
      return &_value;
    }
  }

 private:
  Owner* const _owner;
  T _value;
};

template <class T, auto Mark>
constexpr bool Copies<Marked<T, Mark>> = Copies<T>;

template <class T, auto Mark>
struct ValueForm<Marked<T, Mark>> {
  static constexpr bool Implicit = false;
  static Value Make(const Marked<T, Mark>& v) { return ToValue(v.Get()); }
  static std::optional<T> Read(const Value& value) { return ValueForm<T>::Read(value); }
};
