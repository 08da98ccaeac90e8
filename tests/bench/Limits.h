#pragma once
#include <string>

/// What one turn of a benchmark's loop takes; or a multiple of it, or some nanoseconds more, or a time by itself.
struct Cost {
  explicit Cost(std::string benchmark) : Benchmark(std::move(benchmark)) {}
  explicit Cost(double nanoseconds) : Nanoseconds(nanoseconds) {}

  std::string Benchmark;  // none for a time by itself
  double Times = 1;
  double Nanoseconds = 0;
};
Cost operator*(double times, Cost cost);
Cost operator+(Cost cost, double nanoseconds);
inline Cost Milliseconds(double count) { return Cost(1e6 * count); }

/// A promise that `./test bench` checks, stated beside its benchmarks. One that compares two of them holds on any
/// machine.
///   static const Limit lookup = Cost("RecordKey") <= 3 * Cost("SortedKey");
///   static const Limit slot = Cost("CallWithSlot") <= Cost("PlainCall") + 1;
///   static const Limit frame = Cost("DrawPage") <= Milliseconds(2);
struct Limit {
  Limit(Cost cost, Cost most);
  Limit(const Limit&) = delete;

  const Cost Measured;
  const Cost Most;
};
Limit operator<=(Cost cost, Cost most);
