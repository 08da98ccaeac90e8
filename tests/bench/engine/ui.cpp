#include <benchmark/benchmark.h>

#include "engine/object/Destruction.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/layout/LineGroup.h"
#include "engine/ui/text/Text.h"
#include "tests/bench/Limits.h"

// ---------------------------------------------------------------- a page of 300 widgets

constexpr int kColumns = 10, kRows = 30;

/// Buttons in columns: a frame with a label each, as most pages are made.
static Ref<SceneObject> PageTemplate() {
  const auto page = New<SceneObject>("page");
  const auto add = [](const Ref<SceneObject>& parent, const char* name, glm::vec2 size) {
    const auto object = New<SceneObject>(name);
    object->SetParent(parent);
    object->Add<Box>().SizeDelta = size;
    return object;
  };
  page->Add<Box>().SizeDelta = {1900, 1000};
  page->Add<HorizontalGroup>().Spacing = 8;
  for (int x = 0; x < kColumns; x++) {
    const auto column = add(page, "column", {180, 1000});
    column->Add<VerticalGroup>().Spacing = 2;
    for (int y = 0; y < kRows; y++) {
      const auto button = add(column, "button", {180, 30});
      button->Add<Image>().Color = Color{0.1f, 0.2f, 0.3f, 1};
      auto& label = add(button, "label", {180, 30})->Add<Text>();
      label.Content = "Button " + std::to_string(x * kRows + y);
      label.Style = TextStyle{.Size = 24};
      label.Alignment = Alignment::Center;
    }
  }
  return page;
}

/// As long as it lives, there is a canvas.
struct Page {
  Page() { Root->Add<Canvas>(); }
  ~Page() {
    DestroyNow(Root);
    DestroyNow(Template);
    Destruction::FreeMemory();
  }
  Ref<SceneObject> Root = SceneObject::Create("Canvas");
  Ref<SceneObject> Template = PageTemplate();
};

static void OpenPage(benchmark::State& state) {
  Page page;
  for (auto _ : state) {
    const auto copy = Instantiate(page.Template, page.Root);
    Canvas::UpdateAll();
    state.PauseTiming();
    DestroyNow(copy);
    Destruction::FreeMemory();
    state.ResumeTiming();
  }
}
BENCHMARK(OpenPage);

static void IdlePage(benchmark::State& state) {
  Page page;
  Instantiate(page.Template, page.Root);
  Canvas::UpdateAll();
  for (auto _ : state) Canvas::UpdateAll();
}
BENCHMARK(IdlePage);

static void ChangedLabel(benchmark::State& state) {
  Page page;
  const auto copy = Instantiate(page.Template, page.Root);
  const auto label = copy->GetInChildren<Text>();
  int number = 0;
  for (auto _ : state) {
    label->Content = std::to_string(number++);
    Canvas::UpdateAll();
  }
}
BENCHMARK(ChangedLabel);

/// A list of 1,000 rows with four graphics each moves by some units a frame, below a mask.
static void ScrolledList(benchmark::State& state) {
  Page page;
  const auto viewport = SceneObject::Create("viewport", page.Root);
  viewport->Add<Box>().SizeDelta = {800, 900};
  viewport->Add<Mask>();
  const auto content = SceneObject::Create("content", viewport);
  Box& box = content->Add<Box>();
  box.SizeDelta = {800, 112'000};
  content->Add<VerticalGroup>();
  for (int i = 0; i < 1000; i++) {
    const auto row = SceneObject::Create("row", content);
    row->Add<Box>().SizeDelta = {800, 112};
    row->Add<Image>();
    for (const char* text : {"Pilot", "Squadron leader", "1,250"}) {
      const auto label = SceneObject::Create("label", row);
      label->Add<Box>();
      label->Add<Text>().Content = text;
    }
  }
  Canvas::UpdateAll();
  float place = 0;
  for (auto _ : state) {
    box.AnchoredPosition = {0, place = std::fmod(place + 17.3f, 50'000.0f)};
    Canvas::UpdateAll();
  }
}
BENCHMARK(ScrolledList);

static const Limit idle = Cost("IdlePage") <= 0.05 * Cost("OpenPage");
static const Limit change = Cost("ChangedLabel") <= 0.4 * Cost("OpenPage");
static const Limit scrolling = Cost("ScrolledList") <= Cost("OpenPage");

// ---------------------------------------------------------------- texts

static const std::string text = "Check the flaps before you land, and fly low over the sea.";

static void MeasureLine(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(MeasureText(text, {}));
}
static void MeasureWrapped(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(MeasureText(text, {}, 300));
}
BENCHMARK(MeasureLine);
BENCHMARK(MeasureWrapped);

static const Limit wrapping = Cost("MeasureWrapped") <= 2 * Cost("MeasureLine");
