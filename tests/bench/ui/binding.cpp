#include "tests/bench/ui/binding.h"

#include <benchmark/benchmark.h>

#include "engine/object/Frame.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/text/Text.h"
#include "tests/bench/Limits.h"
#include "ui/binding/LoopItemWrapper.h"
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
  if (page->Child(1).Get<Text>()->Content != text) state.SkipWithError("the label does not show it");
  for (auto _ : state) {
    title = text;
    benchmark::ClobberMemory();
  }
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

/// Row by row through a list, which has objects for one screen of them.
static void ScrollList(benchmark::State& state, int count) {
  const auto row = New<SceneObject>("row");
  row->Add<Box>().SizeDelta = {300, 100};
  row->Add<Text>();
  row->Add<UITextBinding>().Path = "Place";
  row->Validate();

  const auto page = SceneObject::Create("page");
  page->Add<Box>().SizeDelta = {300, 500};
  page->Add<RootModelView>();
  const auto model = page->Add<BenchPage>().StandardModel;
  for (int i = 0; i < count; i++) UIBindingHelper::GetItem(i, model->Rows)->Place = i;
  const auto content = SceneObject::Create("content", page);
  Box& box = content->Add<Box>();
  box.AnchorMin = box.AnchorMax = box.Pivot = glm::vec2(0.5f, 1);
  auto& scroll = page->Add<ScrollView>();
  scroll.Viewport = page;
  scroll.Content = content;
  auto& list = content->Add<LoopItemWrapper>();
  list.Template = row;
  list.ItemSize = {300, 100};
  content->Add<LoopItemCollectionBinding>().Path = "Rows";
  Frame::Step();
  list.SetMaxIndex(count);

  int first = 0;
  for (auto _ : state) {
    first = (first + 1) % 90;
    box.AnchoredPosition = {0, 100 * first};
    Frame::Step();
  }
  const auto shown = list.GetModeView(first + 2);
  const bool isThere = shown && shown->Get<Text>()->Content == std::to_string(first + 2);
  if (!isThere || content->ChildCount() != list.InitialCount) state.SkipWithError("the list does not follow");
  DestroyNow(page);
  DestroyNow(row);
}
static void ScrollListOf100(benchmark::State& state) { ScrollList(state, 100); }
BENCHMARK(ScrollListOf100);
static void ScrollListOf10000(benchmark::State& state) { ScrollList(state, 10000); }
BENCHMARK(ScrollListOf10000);

static const Limit scroll = Cost("ScrollListOf10000") <= 1.5 * Cost("ScrollListOf100");
static const Limit open = Cost("OpenPageWith200Bindings") <= Cost("OpenPlainPage") + 5e6;
static const Limit same = Cost("SetSameText") <= Cost("SetSameNumber") + 17;
