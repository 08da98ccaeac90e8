#include <benchmark/benchmark.h>

#include "engine/input/Input.h"
#include "engine/object/Destruction.h"
#include "engine/object/Frame.h"
#include "engine/render/Screen.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/layout/LineGroup.h"
#include "engine/ui/text/Text.h"
#include "tests/bench/Limits.h"

static SceneObject& AddBox(SceneObject& parent, const char* name, glm::vec2 size, glm::vec2 place = {0, 0}) {
  SceneObject& object = *SceneObject::Create(name, &parent);
  Box& box = object.Add<Box>();
  box.SizeDelta = size;
  box.AnchoredPosition = place;
  return object;
}

/// Whole frames with their picture while a list moves below the mouse.
static void ScrollingFrame(benchmark::State& state) {
  Screen::Resize(1280, 720);
  Screen::Open(false);
  const auto eye = SceneObject::Create("eye");
  auto& camera = eye->Add<Camera>();
  camera.Clear = ClearMode::Color;
  eye->SetPosition({0, 0, -10});
  const auto root = SceneObject::Create("Canvas");
  root->Add<Canvas>().Camera = &camera;

  const auto rows = static_cast<int>(state.range(0));
  SceneObject& list = AddBox(*root, "list", {1000, 1000});
  SceneObject& viewport = AddBox(list, "Viewport", {1000, 1000});
  viewport.Add<Mask>();
  SceneObject& content = AddBox(viewport, "Content", {1000, static_cast<float>(rows) * 112});
  content.Add<VerticalGroup>();
  for (int i = 0; i < rows; i++) {
    SceneObject& row = AddBox(content, "row", {1000, 112});
    row.Add<Image>().Color = Color{0.1f, 0.15f, 0.2f, 1};
    row.Add<Button>();
    AddBox(row, "name", {300, 50}, {-300, 0}).Add<Text>().Content = "Squadron leader " + std::to_string(i);
    AddBox(row, "score", {300, 50}, {300, 0}).Add<Text>().Content = std::to_string(i * 137);
  }
  auto& view = list.Add<ScrollView>();
  Input::FeedTouch(0, TouchPhase::Moved, {640, 300});
  for (int i = 0; i < 3; i++) Frame::Step();

  float place = 0;
  for (auto _ : state) {
    place = std::fmod(place + 0.0007f, 1.0f);
    view.SetPosition(1, 1 - place);
    Frame::Step();
  }
  DestroyNow(root);
  DestroyNow(eye);
  Destruction::FreeMemory();
}
BENCHMARK(ScrollingFrame)->Arg(20)->Arg(1000);

/// A frame has 16.7 ms. What the mask cuts off may take few of them.
static const Limit hiddenRows = Cost("ScrollingFrame/1000") <= Cost("ScrollingFrame/20") + 4'000'000;
