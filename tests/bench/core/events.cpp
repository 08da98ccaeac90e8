/*
 * Compares a broadcast to one listener with a bare call through std::function, the least that such
 * a delivery could cost, and limits it to five times that.
 */
#include <benchmark/benchmark.h>

#include "core/events/Messenger.h"
#include "tests/bench/Limits.h"

static void PlainFunctionCall(benchmark::State& state) {
  int sum = 0;
  const std::function<void(int)> add = [&](int money) { sum += money; };
  for (auto _ : state) {
    benchmark::DoNotOptimize(&add);  // or the call would be inlined
    add(5);
  }
  benchmark::DoNotOptimize(sum);
}
BENCHMARK(PlainFunctionCall);

/// To one listener, among as many events as the game has.
static void Broadcast(benchmark::State& state) {
  int sum = 0;
  for (int i = 0; i < 200; i++) Messenger::AddListener("Event" + std::to_string(i) + "Update", [] {});
  Messenger::AddListener("MoneyUpdate", [&](int money) { sum += money; });
  for (auto _ : state) Messenger::Broadcast("MoneyUpdate", 5);
  benchmark::DoNotOptimize(sum);
  // The MoneyUpdate listener refers to the local sum, so it must be gone before this returns;
  // clearing also keeps repetitions from adding listeners.
  for (const auto& name : MessengerHelper::GetAllEventKeys()) Messenger::ClearListener(name);
}
BENCHMARK(Broadcast);

static const Limit broadcast = Cost("Broadcast") <= 5 * Cost("PlainFunctionCall");
