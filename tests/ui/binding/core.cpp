#include "tests/ui/binding/core.h"

#include <doctest/doctest.h>

#include "engine/script/LuaState.h"
#include "ui/binding/BindingCore.h"

using namespace UIBinding;

TEST_CASE("a property tells of real changes only") {
  std::string heard;
  const auto listen = [&heard](auto& property) {
    property.OnChange += [&](bool force) { heard += property.Read().Text() + (force ? "!," : ","); };
  };

  Property<int> number = 3;
  listen(number);
  number = 3;
  number.SetValue(3, true);
  number = 4;
  number.SetValue(5, true);
  CHECK(heard == "4,5!,");

  heard.clear();
  Property<float> fraction = 1;
  listen(fraction);
  fraction = 1.0000001f;
  fraction = 1.001f;
  Property<double> wide = 1;
  listen(wide);
  wide = 1.0000000001;
  Property<glm::vec3> place;
  listen(place);
  place = {0.000001f, 0, 0};
  place = {0.001f, 0, 0};
  Property<glm::quat> turn = glm::quat(1, 0, 0, 0);
  listen(turn);
  turn = glm::quat(-1, 0, 0, 0);
  CHECK(heard == "1.001,(0.0, 0.0, 0.0),(0.0, 0.0, 0.0, -1.0),");

  heard.clear();
  Property<std::string> text;
  listen(text);
  text = "";
  text = std::string("");
  text = "a";
  text = "a";
  CHECK(heard == ",a,");
}

TEST_CASE("inside a notification only a forced value gets through") {
  Property<int> value;
  std::vector<int> heard;
  value.OnChange += [&](bool force) {
    if (force) return;
    value = 7;
    value.SetValue(8, true);
  };
  value.OnChange += [&](bool) { heard.push_back(value); };
  value = 1;
  CHECK(heard == std::vector{8, 8});

  Property<int> failing;
  failing.OnChange += [](bool) { throw ArgumentError("no"); };
  CHECK_THROWS_AS(failing = 1, ArgumentError);
  CHECK_THROWS_AS(failing = 2, ArgumentError);
}

TEST_CASE("a path finds what the view model's class declares") {
  const auto page = SceneObject::Create("page");
  auto& view = page->Add<RootModelView>();
  auto& notes = page->Add<NotesPage>();
  const auto model = notes.StandardModel;
  REQUIRE(view.Context.Get() == model);
  CHECK(model->Page.Get() == &notes);

  const Ref<IContext> context = model;
  model->Title = "Notes";
  CHECK(BindingCore::FindProperty(context, "Title")->Read().Text() == "Notes");
  CHECK(BindingCore::FindProperty(context, "Info.Pages")->Read().As<int>() == 3);
  CHECK(BindingCore::FindProperty(context, "Secret")->Read().Text() == "hidden");
  CHECK(BindingCore::FindCollection(context, "Notes").Get() == &model->Notes);
  for (const char* absent : {"Absent", "Info.Absent", "Absent.Title", "Title.Length", "", "Plain", "Notes"}) {
    CAPTURE(absent);
    CHECK(!BindingCore::FindProperty(context, absent));
  }

  BindingCore::FindCommand(context, "OnTap", 0).Call();
  Value arguments[] = {List{1, "second"}};
  BindingCore::FindCommand(context, "OnPick", 1).Call(arguments);
  CHECK(model->Heard == "tap,second");
  CHECK(BindingCore::FindCommand(context, "MayLeave", 0).Call().As<bool>());
  CHECK(!BindingCore::FindCommand(context, "OnTap", 1));
}

TEST_CASE("nothing is bound to a view model that has gone") {
  auto row = New<NoteItem>();
  const auto text = BindingCore::FindProperty(row, "Text");
  const auto click = BindingCore::FindCommand(row, "ClickItem", 0);
  REQUIRE(text);
  REQUIRE(click);
  row = nullptr;
  CHECK(!text);
  CHECK(!click);
  CHECK(click.Call().IsNone());
}

TEST_CASE("a page fills a list and hears which row was picked") {
  Collection<NoteItem> notes;
  std::string heard;
  notes.OnItemInsert += [&](int position, const Ref<ItemContext>&) {
    heard += "+" + std::to_string(position) + "/" + std::to_string(notes.Count()) + " ";
  };
  notes.OnItemRemove +=
      [&](int position) { heard += "-" + std::to_string(position) + "/" + std::to_string(notes.Count()); };
  const auto first = UIBindingHelper::GetItem(0, notes);
  const auto second = UIBindingHelper::GetItem(5, notes);
  CHECK(UIBindingHelper::GetItem(1, notes) == second);
  CHECK(UIBindingHelper::GetItem(-1, notes) == nullptr);
  const auto third = New<NoteItem>();
  notes.Insert(third, 0);
  CHECK(notes.Items() == std::vector{third, first, second});
  CHECK(first->PositionIndex == 0);
  notes.Remove(first);
  notes.Remove(first);
  CHECK(heard == "+0/0 +1/1 +0/2 -1/3");

  std::vector<std::pair<int, int>> picks;
  const auto number = [&](const Ref<ItemContext>& row) { return row == second ? 2 : row == third ? 3 : 0; };
  notes.OnItemSelect +=
      [&](const Ref<ItemContext>& row) { picks.emplace_back(number(row), number(notes.LastSelectedItem)); };
  second->ClickItem();
  second->ClickItem();
  first->ClickItem();  // has left the list
  third->ClickItem();
  notes.SelectedItem = nullptr;
  third->ClickItem();
  CHECK(picks == std::vector<std::pair<int, int>>{{2, 0}, {3, 2}, {3, 3}});
}

TEST_CASE("scripts read and write what a page shows") {
  const auto model = New<NotesModel>(nullptr);
  bool heard = false;
  model->Title.OnChange += [&](bool) { heard = true; };
  UIBindingHelper::GetItem(0, model->Notes);
  const auto lua = LuaState::Create();
  Value edit = lua->Load(R"(local model = ...
    model.Title = "by script"
    model.Notes[1].Text = model.Title .. "!")");
  edit.As<Action<Ref<NotesModel>>>()(model);
  CHECK(heard);
  CHECK(model->Notes.GetItem(0)->Text == "by script!");
}
