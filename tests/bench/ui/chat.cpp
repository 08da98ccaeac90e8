#include "tests/bench/ui/chat.h"

#include <benchmark/benchmark.h>

#include "engine/object/Frame.h"
#include "tests/bench/Limits.h"
#include "ui/social/lists/FakeChatMgr.h"

using namespace TarnGUI;

/// A page with so many lines. None of it is drawn: that is the same for any number.
static Ref<BenchChat> MakeChat(int count) {
  const auto row = New<SceneObject>("row");
  row->Add<Box>();
  row->Add<UIBinding::RootModelView>();
  row->Add<MessageItem>().ChatAlignment = ChatAlignment::Left;
  row->Validate();

  const auto page = SceneObject::Create("page");
  page->Add<Box>().SizeDelta = {1000, 700};
  page->Add<UIBinding::RootModelView>();
  const auto content = SceneObject::Create("content", page);
  Box& box = content->Add<Box>();
  box.AnchorMin = box.AnchorMax = box.Pivot = glm::vec2(0.5f, 1);
  auto& list = content->Add<FakeChatMgr>();
  list.ViewPortRectTrans = page->Get<Box>();
  list.LeftMessageItem = row;
  auto& scroll = page->Add<ScrollView>();
  scroll.Viewport = page;
  scroll.Content = content;

  auto& chat = page->Add<BenchChat>();
  chat.ScrollRect = &scroll;
  chat.FakeMgr = &list;
  const auto label = SceneObject::Create("label", page);
  label->Add<Box>().SizeDelta = {840, 40};
  chat.MsgTextComponent = &label->Add<Text>();
  for (int i = 0; i < count; i++) {
    const auto line = New<GlobalChatMessage>();
    line->SenderId = 5;
    line->TextContent = "Anyone up for round number " + std::to_string(i) + " of the islands?";
    chat.Lines.push_back(line);
  }
  chat.UpdateMsg();
  Frame::Step();
  return &chat;
}

static void FillChat(benchmark::State& state) {
  const auto chat = MakeChat(static_cast<int>(state.range(0)));
  for (auto _ : state) chat->UpdateMsg();
  DestroyNow(&chat->Owner());
}
BENCHMARK(FillChat)->Arg(200)->Arg(2000);

static void ScrollChat(benchmark::State& state) {
  const auto chat = MakeChat(static_cast<int>(state.range(0)));
  const Ref<Box> content = chat->FakeMgr->Get<Box>();
  int turn = 0;
  for (auto _ : state) {
    content->AnchoredPosition = {0, 30 * (turn++ % 100)};
    Frame::Step();
  }
  int shown = 0;
  for (const auto& row : content->Owner().Children()) shown += row->Active();
  if (shown < 8 || shown > 20) state.SkipWithError(("the list shows " + std::to_string(shown) + " rows").c_str());
  DestroyNow(&chat->Owner());
}
BENCHMARK(ScrollChat)->Arg(50)->Arg(2000);

static const Limit fill = Cost("FillChat/2000") <= 12 * Cost("FillChat/200");
static const Limit filling = Cost("FillChat/2000") <= Milliseconds(2);
static const Limit scrolling = Cost("ScrollChat/2000") <= 1.3 * Cost("ScrollChat/50");
