#pragma once
#include <type_traits>
#include <utility>

/// Gives a variable another value for as long as something lasts, however that ends: a flag is set.
///   const During writing(_writer, player);
template <class T>
class During {
 public:
  explicit During(T& variable, std::type_identity_t<T> meanwhile = true)
      : _variable(variable), _before(std::exchange(variable, meanwhile)) {}
  ~During() { _variable = _before; }
  During(const During&) = delete;

 private:
  T& _variable;
  const T _before;
};
