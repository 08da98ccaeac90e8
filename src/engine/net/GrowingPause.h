#pragma once
#include <algorithm>
#include <utility>

/// How long to wait before asking again: longer and longer while nobody answers. All players ask, which a server has to
/// bear when it comes back.
class GrowingPause {
 public:
  explicit GrowingPause(double first) : _first(first), _next(first) {}

  /// In seconds; twice as long each time, up to a minute.
  double Next() { return std::exchange(_next, std::min(2 * _next, 60.)); }
  /// Somebody has answered.
  void Reset() { _next = _first; }

 private:
  double _first, _next;
};
