#include "tests/ui/binding/desk.h"

#include "engine/net/Threads.h"
#include "engine/render/Sprite.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/text/Text.h"
#include "tests/ui/binding/OpenedPage.h"
#include "ui/binding/UITextBindings.h"

using namespace UIBinding;

void DeskModel::OnBuy(const List& args) {
  for (const Value& arg : args) Heard += arg.Text() + " ";
}

static constexpr const char* kTemplate = R"json({"name": "DeskPage", "rect": "fill",
 "parts": [{"is": "DeskPage"}, {"is": "RootModelView"}],
 "children": [
  {"name": "Title", "parts": [{"is": "Text"}, {"is": "UITextBinding", "Path": "Title", "Format": "$Hall$: {0}"}]},
  {"name": "Level", "parts": [{"is": "Text"}, {"is": "UITextBinding", "Path": "Level", "Format": "lv.{0:D2}",
                                               "Modifier": "ToUppercase"}]},
  {"name": "Both", "parts": [{"is": "Text"}, {"is": "UIMultiTextBinding", "Paths": ["Info.Pilot", "/Gone", "Level"],
                                              "Format": "{0}/{1}"}]},
  {"name": "Fixed", "parts": [{"is": "Text"}, {"is": "UILocalizeBinding", "Format": "$Hall$ $$5 $lost"}]},
  {"name": "Short", "rect": {"size": [100, 40]},
   "parts": [{"is": "Text", "Wrap": false}, {"is": "UITextInterceptionBinding", "Path": "Title"}]},
  {"name": "Mode", "parts": [{"is": "Text"}, {"is": "UIIndexActiveTextBinding", "Path": "Mode", "Texts": ["$Hall$", "b"]},
                             {"is": "UIIndexActiveColorBinding", "Path": "Mode", "Colors": ["#0000FF", "#00FF00"]}]},
  {"name": "Full", "parts": [{"is": "ActiveBinding", "Path": "Fuel", "CheckType": "GreaterThanReference", "Reference": 50}]},
  {"name": "Named", "parts": [{"is": "ActiveBinding", "Path": "Name", "CheckType": "IsEmpty", "Invert": true}]},
  {"name": "Fuel", "parts": [{"is": "Image"}, {"is": "UIFillAmountBinding", "Path": "Fuel", "MaxPath": "Tank"},
                             {"is": "UIColorBinding", "Path": "Tint"}]},
  {"name": "Picture", "parts": [{"is": "Image"}, {"is": "UIImageBinding", "Path": "Picture", "Scale": [3, 2]}]},
  {"name": "Avatar", "parts": [{"is": "UIUserAvatarBinding", "Path": "Avatar", "Avatar": "Avatar/Face",
                                "AvatarBox": "Avatar/Box"}],
   "children": [{"name": "Face", "parts": [{"is": "Image"}]}, {"name": "Box", "parts": [{"is": "Image"}]}]},
  {"name": "Ready", "parts": [{"is": "Toggle"}, {"is": "UIToggleBinding", "Path": "Ready", "Invert": true}]},
  {"name": "Name", "parts": [{"is": "InputField"}, {"is": "UIInputBinding", "Path": "Name"}]},
  {"name": "Wish", "parts": [{"is": "InputField"}, {"is": "UIInputClampBinding", "Path": "Wish", "Min": 1, "MaxPath": "Tank"}]},
  {"name": "Volume", "parts": [{"is": "Slider"}, {"is": "UISliderBinding", "Path": "Volume", "Max": 10, "Direction": "TwoWay"}]},
  {"name": "Choice", "parts": [{"is": "Dropdown"}, {"is": "UIDropdownOptionBinding", "Path": "Choices"},
                               {"is": "UIDropdownBinding", "Path": "Choice"}]},
  {"name": "Mover", "parts": [{"is": "LocalPositionBinding", "Path": "Place", "Offset": [10, 0, 0], "Scale": [2, 2, 2]}]},
  {"name": "Tap", "parts": [{"is": "Button"}, {"is": "UIOnClickBinding", "Path": "OnTap"},
                            {"is": "UIInteractableBinding", "Path": "Ready"}]},
  {"name": "Buy", "parts": [{"is": "Button"}, {"is": "UIOnClickParamsBinding", "Path": "OnBuy", "Params": [
                              {"Type": "Int", "Value": "5"}, {"Type": "String", "Value": "Gold"},
                              {"Type": "Vector2", "Value": "(1.5,2)"}, {"Type": "Vector3", "Value": "1,2"}]}]},
  {"name": "Wrong", "parts": [{"is": "Button"}, {"is": "UIOnClickParamsBinding", "Path": "OnBuy", "Params": [
                                {"Type": "String", "Value": "Gold"}, {"Type": "Int", "Value": "many"}]}]},
  {"name": "Hold", "parts": [{"is": "UILongPressBinding", "Path": "OnHold"}]},
  {"name": "Part", "parts": [{"is": "ItemModelView"}],
   "children": [{"name": "Up", "parts": [{"is": "Text"}, {"is": "UITextBinding", "Path": "/Title"}]}]}]})json";

struct Desk : OpenedPage {
  Desk()
      : OpenedPage("DeskPage", {{"DeskPage", kTemplate}},
                   {"Flag", "Avatar_1001", "Avatar_1005", "Avatar_Box_1002", "Avatar_Box_1001"}) {}

  std::string TextAt(const char* name) const { return At<Text>(name).Content; }

  Ref<DeskModel> Model = Page->Get<DeskPage>()->StandardModel;
};

TEST_CASE("a page shows what its model has, in the same frame") {
  const Desk desk;
  const auto model = desk.Model;
  CHECK(desk.TextAt("Title") == "Halle: ");
  CHECK(desk.TextAt("Both") == "Ana/0");
  CHECK(desk.TextAt("Fixed") == "Halle $5 ");
  CHECK(desk.TextAt("Mode") == "Halle");

  model->Title = "Hangar number twelve";
  model->Level = 7;
  model->Mode = 5;
  CHECK(desk.TextAt("Title") == "Halle: Hangar number twelve");
  CHECK(desk.TextAt("Part/Up") == "Hangar number twelve");
  CHECK(desk.TextAt("Level") == "LV.07");
  CHECK(desk.TextAt("Both") == "Ana/7");
  CHECK(desk.TextAt("Mode") == "b");
  CHECK(desk.At<Text>("Mode").Color == Color{0, 1, 0, 1});
  const std::string cut = desk.TextAt("Short");
  CHECK(cut.starts_with("Han"));
  CHECK(cut.ends_with("..."));
  CHECK(desk.At<Text>("Short").PreferredWidth(cut) <= 100);

  CHECK(!desk.Page->Find("Full")->ActiveSelf());
  CHECK(!desk.Page->Find("Named")->ActiveSelf());
  model->Fuel = 80;
  model->Name = "Bo";
  CHECK(desk.Page->Find("Full")->ActiveSelf());
  CHECK(desk.Page->Find("Named")->ActiveSelf());
  const auto& bar = desk.At<Image>("Fuel");
  CHECK(bar.FillAmount == 0.8f);
  model->Tank = 160;
  CHECK(bar.FillAmount == 0.5f);
  CHECK(bar.Color == Color{1, 0, 0, 1});

  model->Place = {1, 1, 1};
  CHECK(desk.Page->Find("Mover")->LocalPosition() == glm::vec3(12, 2, 2));
}

TEST_CASE("pictures are found by name, and stay when there is no such name") {
  const Desk desk;
  const auto& picture = desk.At<Image>("Picture");
  desk.Model->Picture = "Flag";
  const auto flag = picture.Sprite.Get();
  REQUIRE(flag);
  CHECK(picture.Box().Size() == glm::vec2(6, 4));
  desk.Model->Picture = "Missing";
  desk.Model->Picture = "";
  CHECK(picture.Sprite.Get() == flag);

  desk.Model->Choices = {{"one"}, {"two", "Flag"}};
  const auto& options = desk.At<Dropdown>("Choice").Options.Get();
  REQUIRE(options.size() == 2);
  CHECK(!options[0].Sprite);
  CHECK(options[1].Sprite.Get() == flag);

  const auto &face = desk.At<Image>("Avatar/Face"), &box = desk.At<Image>("Avatar/Box");
  CHECK(face.Sprite.Get() == Loader::SpriteLoader("Avatar_1001"));  // no word of it yet
  CHECK(!box.Enabled());
  desk.Model->Avatar = "10021005";
  desk.Model->Avatar = "";
  CHECK(face.Sprite.Get() == Loader::SpriteLoader("Avatar_1005"));
  CHECK(box.Sprite.Get() == Loader::SpriteLoader("Avatar_Box_1002"));
  CHECK(box.Enabled());
  desk.Model->Avatar = "1005";
  CHECK(!box.Enabled());
  desk.Model->Avatar = "10029999";  // unknown
  CHECK(face.Sprite.Get() == Loader::SpriteLoader("Avatar_1001"));
}

TEST_CASE("what the player sets reaches the model once, and what the model sets does not come back") {
  const Desk desk;
  const auto model = desk.Model;
  int changes = 0;
  const auto count = [&](bool) { changes++; };

  model->Ready.OnChange += count;
  auto& ready = desk.At<Toggle>("Ready");
  CHECK(ready.IsOn);
  ready.IsOn = false;
  CHECK(model->Ready);
  model->Ready = false;
  CHECK(ready.IsOn);
  CHECK(changes == 2);

  desk.At<InputField>("Name").Content = "Cleo";
  CHECK(model->Name == "Cleo");

  auto& wish = desk.At<InputField>("Wish");
  wish.Content = "500";
  CHECK(model->Wish == 100);
  CHECK(wish.Content == "100");
  wish.Content = "1x";
  CHECK(model->Wish == 100);
  model->Wish = 500;  // by the page itself
  CHECK(model->Wish == 100);
  CHECK(wish.Content == "100");
  model->Tank = 0;  // below the lower bound
  for (const char* typed : {"5", "0", "1"}) wish.Content = typed;
  CHECK(model->Wish == 0);
  const ChangeEvent::Handler refuse = [](bool) { throw Error("no wish"); };
  model->Wish.OnChange += refuse;
  wish.Content = "-1";
  model->Wish.OnChange -= refuse;
  wish.Content = "7";  // it still corrects what comes next
  CHECK(wish.Content == "0");

  auto& volume = desk.At<Slider>("Volume");
  model->Volume = 5;
  CHECK(volume.Value == 0.5f);
  volume.Value = 0.7f;
  Frame::Step();
  CHECK(model->Volume == doctest::Approx(7));

  auto& choice = desk.At<Dropdown>("Choice");
  model->Choices = {{"one"}, {"two"}};
  choice.Index = 1;
  CHECK(model->Choice == 1);
}

TEST_CASE("taps call the model, once in half a second") {
  const Desk desk;
  const auto tap = [&](const char* name) { desk.At<Button>(name).Clicked(); };
  for (const double pause : {0.0, 0.3, 0.2, 0.1}) {
    Frame::Step(pause);
    tap("Tap");
  }
  CHECK(desk.Model->Heard == "tap tap ");
  CHECK(!desk.At<Button>("Tap").Interactable);

  desk.Model->Heard.clear();
  tap("Buy");
  PointerEvent finger;
  desk.At<UILongPressBinding>("Hold").Press(finger);
  desk.At<UILongPressBinding>("Hold").Release(finger);
  CHECK(desk.Model->Heard == "5 Gold (1.5, 2.0) (0.0, 0.0, 0.0) 1 0 ");

  // A call whose arguments can't be read is not made, however often it is tried.
  desk.Model->Heard.clear();
  for (int i = 0; i < 2; i++) {
    tap("Wrong");
    Frame::Step(0.6);
  }
  CHECK(desk.Model->Heard.empty());
}

TEST_CASE("a value set on another thread is shown in the next frame, as it was then") {
  const Desk desk;
  StartWorker("setter", [model = desk.Model.Get()] {
    model->Title = "first";
    model->Title = "second";
  }).wait();
  CHECK(desk.TextAt("Title") == "Halle: ");
  DeliverPosted();
  CHECK(desk.TextAt("Title") == "Halle: second");
}

TEST_CASE("a row's view shows one row after the other, also while it is hidden") {
  const Desk desk;
  const auto view = SceneObject::Create("row", desk.Root);
  view->SetActive(false);
  view->Add<ItemModelView>();
  auto& label = view->Add<Text>();
  auto& binding = view->Add<UITextBinding>();
  binding.Target = &label;
  binding.Path = "Text";
  auto first = New<DeskRow>(), second = New<DeskRow>();
  first->Text = "first";
  second->Text = "second";

  view->Get<ItemModelView>()->SetContext(first);
  CHECK(label.Content == "first");
  view->Get<ItemModelView>()->SetContext(second);
  first->Text = "late";
  CHECK(label.Content == "second");
  second->Text = "new";
  CHECK(label.Content == "new");

  DestroyNow(view);
  second->Text = "nobody looks";
  CHECK(label.Content == "new");
}
