#pragma once
#include <algorithm>
#include <utility>

/// How long to wait before asking again: longer and longer while nobody answers. When a server comes back, it has to
/// bear the requests of all players.
class GrowingPause {
 public:
  explicit GrowingPause(double first) : _first(first), _next(first) {}

  /// In seconds; twice as long each time, up to a minute.
  double Next() { return std::exchange(_next, std::min(2 * _next, 60.)); }
  /// To be called when somebody has answered.
  void Reset() { _next = _first; }

 private:
  double _first, _next;
};
