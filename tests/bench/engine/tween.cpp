#include <benchmark/benchmark.h>

#include "engine/object/Clock.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Animate.h"
#include "tests/bench/Limits.h"

constexpr int kValues = 1000;

static void EasedValues(benchmark::State& state) {
  std::vector<float> values(kValues);
  float t = 0;
  for (auto _ : state) {
    t = t < 1 ? t + 1e-6f : 0;
    for (int i = 0; i < kValues; i++) values[i] = 2 + 7 * Eased(Ease::OutQuad, t);
    benchmark::ClobberMemory();
  }
}
BENCHMARK(EasedValues);

static void RunningTweens(benchmark::State& state) {
  const auto owner = SceneObject::Create("owner");
  std::vector<float> values(kValues);
  for (float& value : values) Animate(owner, 2.f, 9.f, 1e6f, [&value](float v) { value = v; });
  Clock::BeginFrame(0.01);
  for (auto _ : state) Motion::MoveAll();
  KillAllTweens();
  Motion::MoveAll();
  DestroyNow(owner);
}
BENCHMARK(RunningTweens);

static const Limit tweens = Cost("RunningTweens") <= 5 * Cost("EasedValues");
