#pragma once
#include <utility>

/// Sets a flag for as long as something lasts, however that ends.
struct During {
  explicit During(bool& flag) : _flag(flag), _before(std::exchange(flag, true)) {}
  ~During() { _flag = _before; }
  During(const During&) = delete;

 private:
  bool& _flag;
  const bool _before;
};
