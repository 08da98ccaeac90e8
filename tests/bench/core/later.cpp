#include <benchmark/benchmark.h>

#include "core/Invoker.h"
#include "core/pool/GenericPoolManager.h"
#include "tests/bench/Limits.h"
#include "tests/bench/core/pool.h"

static void ThousandPendingCalls(benchmark::State& state) {
  const auto invoker = Tarn::Invoker::Inst();
  for (int i = 0; i < 1000; i++) invoker->InvokeDelay([] {}, 1e6f, 7);
  for (auto _ : state) invoker->Update();
  invoker->CancelInvokeEventByGroupId(7);
  invoker->Update();
}
BENCHMARK(ThousandPendingCalls);

static const Limit pending = Cost("ThousandPendingCalls") <= Milliseconds(0.02);

static void InstantiateBullet(benchmark::State& state) {
  const auto prefab = New<SceneObject>("bullet");
  prefab->Add<BenchBullet>();
  for (auto _ : state) DestroyNow(Instantiate(prefab, {}, {1, 0, 0, 0}));
  DestroyNow(prefab);
}
BENCHMARK(InstantiateBullet);

static void TakePooledBullet(benchmark::State& state) {
  const auto prefab = New<SceneObject>("bullet");
  auto& pool = *ObjectPooling::GenericPoolManager<BenchBullet>::Inst();
  pool.Init(&prefab->Add<BenchBullet>(), 20);
  for (auto _ : state) pool.DestroyPooled(pool.CreatePooled({}, {1, 0, 0, 0}));
  pool.Release();
  DestroyNow(prefab);
}
BENCHMARK(TakePooledBullet);

static const Limit pooled = Cost("TakePooledBullet") <= Cost("InstantiateBullet");
