#include "engine/object/Tasks.h"

#include <benchmark/benchmark.h>

#include "engine/object/Clock.h"
#include "engine/object/SceneObject.h"
#include "tests/bench/Limits.h"

static Routine Once() { co_return; }
static Routine Repeat(Pause pause) {
  while (true) co_await pause;
}
static Routine Asking() {
  co_await Until([] { return false; });
}

/// Runs the tasks' turn of a frame, with that many tasks of one kind.
static void Frames(benchmark::State& state, Routine (*make)()) {
  const auto object = SceneObject::Create("bench");
  auto& component = object->Add<Component>();
  for (int i = 0; i < state.range(0); i++) component.Run(make());
  for (auto _ : state) {
    Clock::BeginFrame(1.0 / 60);
    Tasks::AfterUpdate();
  }
  DestroyNow(object);
}
BENCHMARK_CAPTURE(Frames, sleeping, [] { return Repeat(Seconds(1e9f)); })->Arg(1)->Arg(10'000);
static const Limit waiting = Cost("Frames/sleeping/10000") <= Cost("Frames/sleeping/1") + 50;
BENCHMARK_CAPTURE(Frames, everySecond, [] { return Repeat(Seconds(1)); })->Arg(10'000);
BENCHMARK_CAPTURE(Frames, everyFrame, [] { return Repeat(NextFrame); })->Arg(10'000);
BENCHMARK_CAPTURE(Frames, asking, [] { return Asking(); })->Arg(10'000);

static void StartTask(benchmark::State& state) {
  const auto object = SceneObject::Create("bench");
  auto& component = object->Add<Component>();
  for (auto _ : state) component.Run(Once());
  DestroyNow(object);
}
BENCHMARK(StartTask);
