#pragma once
#include <string>

/// What one turn of a benchmark's loop takes; or a multiple of it, or some nanoseconds more.
struct Cost {
  explicit Cost(std::string benchmark) : Benchmark(std::move(benchmark)) {}

  std::string Benchmark;
  double Times = 1;
  double Nanoseconds = 0;
};
Cost operator*(double times, Cost cost);
Cost operator+(Cost cost, double nanoseconds);

/// A promise that `./test bench` checks, stated beside its benchmarks. It compares two of them from the same run, so it
/// holds on any machine.
///   static const Limit lookup = Cost("RecordKey") <= 3 * Cost("SortedKey");
///   static const Limit slot = Cost("CallWithSlot") <= Cost("PlainCall") + 1;
struct Limit {
  Limit(Cost cost, Cost most);
  Limit(const Limit&) = delete;

  const Cost Measured;
  const Cost Most;
};
Limit operator<=(Cost cost, Cost most);
