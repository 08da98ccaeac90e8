#pragma once

/// What a benchmark begins with: the library calls it anew for each repetition, and a battle would take seconds each
/// time.
///   Once([&] { for (int i = 0; i < 600; i++) step(); });
template <class Begin>
void Once(const Begin& begin) {
  static const bool isDone = (begin(), true);
  (void)isDone;
}
