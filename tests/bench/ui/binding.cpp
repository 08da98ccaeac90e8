#include "tests/bench/ui/binding.h"

#include <benchmark/benchmark.h>

#include "engine/object/Frame.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "tests/bench/Limits.h"
#include "ui/binding/UIStateBindings.h"
#include "ui/binding/UITextBindings.h"

using namespace UIBinding;

/// 50 labels, each of which has four bindings. How long drawing them takes is told by the benchmarks of the widgets.
static Ref<SceneObject> MakeTemplate(bool isBound) {
  const auto page = New<SceneObject>("page");
  page->Add<BenchPage>();
  page->Add<RootModelView>();
  for (int i = 0; i < 50; i++) {
    const auto label = New<SceneObject>("label");
    label->SetParent(page);
    label->Add<Text>();
    if (!isBound) continue;
    label->Add<UITextBinding>().Path = i % 2 ? "Title" : "Level";
    label->Add<UIColorBinding>().Path = "Tint";
    label->Add<ActiveBinding>().Path = "Ready";
    label->Add<UIActiveGraphicRaycastBinding>().Path = "Ready";
  }
  page->Validate();
  return page;
}

static void OpenPage(benchmark::State& state, bool isBound) {
  const auto source = MakeTemplate(isBound);
  DestroyNow(Instantiate(source));
  for (auto _ : state) {
    const auto page = Instantiate(source);
    Frame::Step();
    state.PauseTiming();
    DestroyNow(page);
    Frame::Step();
    state.ResumeTiming();
  }
  DestroyNow(source);
}
static void OpenPlainPage(benchmark::State& state) { OpenPage(state, false); }
BENCHMARK(OpenPlainPage);
static void OpenPageWith200Bindings(benchmark::State& state) { OpenPage(state, true); }
BENCHMARK(OpenPageWith200Bindings);

/// Text that a label shows, set to what it is already.
static void SetSameText(benchmark::State& state) {
  const auto page = Instantiate(MakeTemplate(true));
  Frame::Step();
  auto& title = page->Get<BenchPage>()->StandardModel->Title;
  const std::string text = "Hangar number twelve";
  title = text;
  for (auto _ : state) title = text;
  DestroyNow(page);
}
BENCHMARK(SetSameText);

static void SetSameNumber(benchmark::State& state) {
  Property<float> fuel = 80.0f;
  float same = 80;
  for (auto _ : state) {
    benchmark::DoNotOptimize(same);
    fuel = same;
  }
}
BENCHMARK(SetSameNumber);

static const Limit open = Cost("OpenPageWith200Bindings") <= Cost("OpenPlainPage") + 5e6;
static const Limit same = Cost("SetSameText") <= Cost("SetSameNumber") + 17;
