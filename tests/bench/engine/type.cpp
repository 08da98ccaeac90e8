#include <benchmark/benchmark.h>

#include "engine/type/Value.h"
#include "tests/bench/Limits.h"

constexpr uint8_t RecordSize = 20;

static void RecordKey(benchmark::State& state) {
  Dictionary record;
  for (uint8_t key = 0; key < RecordSize; ++key) record.Add(key, int{key});
  uint8_t key = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(record.Find(key));
    key = (key + 7) % RecordSize;
  }
}
BENCHMARK(RecordKey);

static void SortedKey(benchmark::State& state) {
  std::vector<std::pair<uint8_t, Value>> record;
  for (uint8_t key = 0; key < RecordSize; ++key) record.emplace_back(key, int{key});
  uint8_t key = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(std::ranges::lower_bound(record, key, {}, &std::pair<uint8_t, Value>::first));
    key = (key + 7) % RecordSize;
  }
}
BENCHMARK(SortedKey);

static const Limit recordKey = Cost("RecordKey") <= 3 * Cost("SortedKey");

/// The same method with and without the idle bytes where a script may replace it.
struct Counter {
  int Count = 0;
  void Add(int more);
  __attribute__((patchable_function_entry(0))) void AddPlainly(int more);
};
void Counter::Add(int more) { Count += more; }
void Counter::AddPlainly(int more) { Count += more; }

static void CallWithSlot(benchmark::State& state) {
  Counter counter;
  for (auto _ : state) counter.Add(3);
}
BENCHMARK(CallWithSlot);

static void PlainCall(benchmark::State& state) {
  Counter counter;
  for (auto _ : state) counter.AddPlainly(3);
}
BENCHMARK(PlainCall);

static const Limit slot = Cost("CallWithSlot") <= Cost("PlainCall") + 1;
