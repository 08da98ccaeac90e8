#include "tests/bench/engine/object.h"

#include <benchmark/benchmark.h>

#include "engine/object/Destruction.h"
#include "engine/object/Frame.h"
#include "tests/bench/Limits.h"

void Counter::Update() { Count++; }

// ---------------------------------------------------------------- one frame

constexpr int kComponents = 10'000;

static void BareUpdates(benchmark::State& state) {
  std::vector<Ref<Counter>> counters(kComponents);
  std::vector<Component*> components;
  for (auto& counter : counters) components.push_back((counter = New<Counter>()).Get());
  for (auto _ : state) {
    for (Component* component : components) component->Update();
  }
}
BENCHMARK(BareUpdates);

/// The same components for all benchmarks: elsewhere in memory they take some percent more or less.
static void RunFrames(benchmark::State& state) {
  static const auto updated = SceneObject::Create("updated");
  if (!updated->Get<Counter>()) {
    for (int i = 0; i < kComponents; i++) updated->Add<Counter>();
  }
  for (int i = 0; i < 20; i++) Frame::Step(0);  // until the caches know them again
  for (auto _ : state) Frame::Step(0);
}
static void FrameOfUpdates(benchmark::State& state) { RunFrames(state); }
static void FrameWithBystanders(benchmark::State& state) {
  const auto others = SceneObject::Create("others");
  for (int i = 0; i < kComponents; i++) others->Add<UnitPart>();
  RunFrames(state);
  DestroyNow(others);
}
BENCHMARK(FrameOfUpdates);
BENCHMARK(FrameWithBystanders);

static const Limit updates = Cost("FrameOfUpdates") <= 2 * Cost("BareUpdates");
// On a busy machine equal loops differ by some hundred ns; a single cycle for each bystander would add 3,000.
static const Limit bystanders = Cost("FrameWithBystanders") <= 1.02 * Cost("FrameOfUpdates") + 1'000;

// ---------------------------------------------------------------- templates

constexpr int kObjects = 200;

/// Ten groups of twenty objects, each with two components.
static Ref<SceneObject> UnitTemplate() {
  const auto root = New<SceneObject>("unit");
  Ref<SceneObject> group = root;
  for (int i = 0; i < kObjects; i++) {
    const auto object = i ? New<SceneObject>("part" + std::to_string(i)) : root;
    if (i) object->SetParent(i % 20 ? group : root);
    if (i % 20 == 0) group = object;
    auto& part = object->Add<UnitPart>();
    part.Hull = root;
    if (i % 20) part.Next = group->Get<UnitPart>();
    object->Add<ArmedPart>().Hull = object;
  }
  return root;
}

static void BareObjects(benchmark::State& state) {
  std::vector<Ref<Object>> objects;
  for (auto _ : state) {
    for (int i = 0; i < kObjects; i++) {
      objects.push_back(New<SceneObject>("part"));
      objects.push_back(New<UnitPart>());
      objects.push_back(New<ArmedPart>());
    }
    state.PauseTiming();
    objects.clear();
    state.ResumeTiming();
  }
}
BENCHMARK(BareObjects);

static void InstantiateTemplate(benchmark::State& state) {
  const auto unit = UnitTemplate();
  for (auto _ : state) {
    const auto copy = Instantiate(unit);
    state.PauseTiming();
    DestroyNow(copy);
    Destruction::FreeMemory();
    state.ResumeTiming();
  }
  DestroyNow(unit);
}
BENCHMARK(InstantiateTemplate);

static const Limit instantiating = Cost("InstantiateTemplate") <= 5 * Cost("BareObjects");

// ---------------------------------------------------------------- looking for components

static void GetComponent(benchmark::State& state) {
  const auto object = SceneObject::Create("object");
  object->Add<Counter>();
  object->Add<UnitPart>();
  object->Add<Counter>();
  object->Add<ArmedPart>();
  for (auto _ : state) benchmark::DoNotOptimize(object->Get<ArmedPart>());
  DestroyNow(object);
}
BENCHMARK(GetComponent);
