#include "tests/ui/binding/lists.h"

#include <doctest/doctest.h>

#include "engine/object/Frame.h"
#include "tests/engine/ui/Screen.h"
#include "ui/binding/LoopItemWrapper.h"
#include "ui/binding/UITextBindings.h"

using namespace UIBinding;

namespace {

struct Squad : TestScreen {
  Squad() { View->SetContext(Model); }
  ~Squad() { DestroyNow(RowTemplate); }
  void Fill(int count) {
    for (int i = 0; i < count; i++) UIBindingHelper::GetItem(i, Model->Pilots)->Name = "pilot " + std::to_string(i);
  }
  static Ref<SceneObject> MakeRow() {
    const auto row = New<SceneObject>("Row");
    row->Add<Box>().SizeDelta = {300, 100};
    row->Add<Text>();
    row->Add<UITextBinding>().Path = "Name";
    row->Validate();
    return row;
  }

  const Ref<SceneObject> RowTemplate = MakeRow();
  Ref<SquadModel> Model = New<SquadModel>();
  const Ref<ItemModelView> View = &AddBox(Root, {300, 500}).Owner().Add<ItemModelView>();
};

/// What the rows say from top to bottom, as far as they are there.
std::vector<std::string> Shown(const SceneObject& list) {
  std::vector<std::pair<float, std::string>> rows;
  for (const auto& row : list.Children()) {
    if (row->ActiveSelf()) rows.emplace_back(-row->Position().y, row->Get<Text>()->Content);
  }
  std::ranges::stable_sort(rows, {}, [](const auto& row) { return row.first; });
  std::vector<std::string> texts;
  for (const auto& [height, text] : rows) texts.push_back(text);
  return texts;
}

}  // namespace

TEST_CASE("a list has an object for each row, in their order") {
  Squad squad;
  const auto list = SceneObject::Create("list", &squad.View->Owner());
  auto& binding = list->Add<UIItemCollectionBinding>();
  binding.Path = "Pilots";
  binding.Template = squad.RowTemplate;
  squad.Fill(2);
  Frame::Step();
  squad.Fill(3);
  auto first = New<PilotRow>();
  first->Name = "leader";
  squad.Model->Pilots.Insert(first, 0);
  CHECK(Shown(*list) == std::vector<std::string>{"leader", "pilot 0", "pilot 1", "pilot 2"});
  CHECK(list->Child(3).Name == "Row_2");

  squad.Model->Pilots.Remove(1);
  first->Name = "captain";
  CHECK(Shown(*list) == std::vector<std::string>{"captain", "pilot 1", "pilot 2"});

  const auto other = New<SquadModel>();
  UIBindingHelper::GetItem(0, other->Pilots)->Name = "rival";
  squad.View->SetContext(other);
  CHECK(Shown(*list) == std::vector<std::string>{"rival"});
  other->Pilots.Clear();
  CHECK(list->ChildCount() == 0);
}

TEST_CASE("a list of ten thousand rows has one screen of objects, wherever it is scrolled to") {
  Squad squad;
  auto& scroll = squad.View->Owner().Add<ScrollView>();
  const auto content = &AddBox(&squad.View->Owner(), {300, 100}).Owner();
  Box::Of(*content)->AnchorMin = {0.5f, 1};
  Box::Of(*content)->AnchorMax = {0.5f, 1};
  Box::Of(*content)->Pivot = {0.5f, 1};
  Box::Of(*content)->AnchoredPosition = {0, 0};
  scroll.Viewport = &squad.View->Owner();
  scroll.Content = content;
  auto& wrapper = content->Add<UILoopItemWrapperExtend>();
  wrapper.Template = squad.RowTemplate;
  wrapper.ItemSize = {300, 100};
  wrapper.Spacing = 10;
  content->Add<UILoopItemExtendBinding>().Path = "Pilots";

  squad.Fill(10000);
  wrapper.SetMaxIndex(10000);
  Frame::Step();
  CHECK(content->ChildCount() == 8);
  CHECK(Box::Of(*content)->Size().y == 10000 * 110 - 10);
  const auto covers = [&](int first, int last) {
    for (int i = first; i <= last; i++) {
      const auto view = wrapper.GetModeView(i);
      REQUIRE(view);
      CHECK(view->Get<Text>()->Content == "pilot " + std::to_string(i));
      CHECK(view->Owner().LocalPosition().y == -i * 110 - 50);
    }
  };
  covers(0, 4);
  for (const float place : {0.5f, 0.0f, 0.9f}) {
    scroll.SetPosition(1, place);
    Frame::Step();
    const float top = (1 - place) * (10000 * 110 - 10 - 500);
    covers(static_cast<int>(top / 110), std::min(9999, static_cast<int>((top + 500) / 110)));
  }

  // A page that shows its list anew may go back to where the player was.
  wrapper.SetMaxIndex(10000);
  scroll.SetPosition(1, 0.9f);
  Frame::Step();
  covers(1000, 1004);

  // A screen that is higher than the template's.
  Box::Of(squad.View->Owner())->SizeDelta = {300, 1300};
  wrapper.SetMaxIndex(100);
  covers(0, 11);
  Box::Of(squad.View->Owner())->SizeDelta = {300, 2000};
  Frame::Step();
  covers(0, 18);

  wrapper.SetMaxIndex(3);
  CHECK(Shown(*content) == std::vector<std::string>{"pilot 0", "pilot 1", "pilot 2"});
  wrapper.SetMaxIndex(0);
  CHECK(Shown(*content).empty());

  wrapper.SetMaxIndex(2);
  const auto first = New<PilotRow>();
  first->Name = "leader";
  squad.Model->Pilots.Insert(first, 0);
  Frame::Step();
  CHECK(Shown(*content) == std::vector<std::string>{"leader", "pilot 0"});
}

TEST_CASE("what the player does in a row may remove it") {
  Squad squad;
  auto& pilots = squad.Model->Pilots;
  squad.Fill(1);
  const auto view = &SceneObject::Create("row", squad.Root)->Add<ItemModelView>();
  auto& field = view->Owner().Add<InputField>();
  view->Owner().Add<UIInputBinding>().Path = "Name";
  view->SetContext(pilots.GetItem(0));
  Frame::Step();
  const Weak<PilotRow> row = pilots.GetItem(0);
  bool staysMeanwhile = false;
  row->Name.OnChange += [&](bool) {
    pilots.Clear();
    staysMeanwhile = bool(row);
  };
  field.Content = "Cleo";
  CHECK(staysMeanwhile);
  CHECK(!row);

  // A tap in a list that itself stands in a row.
  Collection<SquadModel> squads;
  auto pilot = UIBindingHelper::GetItem(0, UIBindingHelper::GetItem(0, squads)->Pilots);
  squads.GetItem(0)->Pilots.OnItemSelect += [&](const Ref<ItemContext>&) { squads.Clear(); };
  pilot->ClickItem();
  const Weak<PilotRow> picked = pilot;
  pilot = nullptr;
  CHECK(!picked);
}
