#pragma once
#include <type_traits>
#include <utility>

/// Sets a flag, or gives a variable another value, until the end of the scope, however that is left:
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
