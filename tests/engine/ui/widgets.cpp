/*
 * Plays through the ready-made controls with fingers, keys, pad and wheel: toggles, sliders,
 * dropdowns, text fields and scroll views. The tests build the named children first and add the
 * control afterwards, then watch its events and the state of those children. Touch and Press feed
 * input and step one frame, in which the control reacts; values set by code mostly act at once.
 * TestList is the shared set-up of the scrolling tests, whose numbers follow from its 1000 units
 * of content in a viewport of 400.
 */
#include <doctest/doctest.h>

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Selection.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Mask.h"
#include "tests/engine/ui/Screen.h"

static constexpr glm::vec2 kMiddle(960, 540);  // of the screen

static void Touch(TouchPhase phase, glm::vec2 place, int64_t finger = 5) {
  Input::FeedTouch(finger, phase, kMiddle + place);
  Frame::Step();
}
static void Tap(glm::vec2 place) {
  Touch(TouchPhase::Began, place);
  Touch(TouchPhase::Ended, place);
}
static void Press(std::initializer_list<Key> keys) {
  // Everything goes down before anything is let go, so {Shift, Left} arrives as a combination.
  for (const Key key : keys) Input::FeedKey(key, true);
  for (const Key key : keys) Input::FeedKey(key, false);
  Frame::Step();
}

/// A child with a name, as templates have them.
static Box& AddChild(const Ref<SceneObject>& parent, const char* name, glm::vec2 size) {
  Box& box = AddBox(parent, size);
  // Controls find their parts by name: nobody here hands the Toggle its Check or the Slider its
  // Handle.
  box.Owner().Name = name;
  return box;
}

TEST_CASE("toggles tell each change once, and one of a group stays on") {
  TestScreen screen;
  std::string told;
  std::vector<Toggle*> toggles;
  const auto group = &SceneObject::Create("group", screen.Root)->Add<ToggleGroup>();
  for (int i = 0; i < 3; i++) {
    const auto owner = &AddBox(screen.Root, {90, 90}, {i * 100, 0}).Owner();
    owner->Add<Image>();
    // Shown on purpose: the first check below proves that a toggle which is off hides its mark
    // when added.
    AddChild(owner, "Check", {50, 50}).Owner().SetActive(true);
    auto& toggle = owner->Add<Toggle>();
    toggle.Changed += [&told, i](bool on) { told += std::to_string(i) + (on ? "+ " : "- "); };
    toggles.push_back(&toggle);
  }
  const auto said = [&] { return std::exchange(told, ""); };

  CHECK(!toggles[0]->Check->ActiveSelf());
  toggles[0]->IsOn = true;
  toggles[0]->IsOn = true;
  // The second assignment changes nothing and so tells nothing.
  CHECK(said() == "0+ ");
  CHECK(toggles[0]->Check->ActiveSelf());
  Tap({0, 0});
  CHECK(said() == "0- ");

  for (Toggle* toggle : toggles) toggle->Group = group;
  toggles[1]->IsOn = true;
  Tap({200, 0});
  // The one that goes off is told before the one that comes on.
  CHECK(said() == "1+ 1- 2+ ");
  Tap({200, 0});
  toggles[2]->IsOn = false;
  // Neither a finger nor code can switch off the last toggle of the group as long as AllowNone is
  // false.
  CHECK(said().empty());
  CHECK(group->Active().Get() == toggles[2]);
  group->AllowNone = true;
  Tap({200, 0});
  CHECK(said() == "2- ");

  toggles[0]->Interactable = false;
  const auto alpha = [&] { return screen.Parts().at(0).Mesh->Vertices.at(0).Color.a; };
  // 115 is 0.45 of 255. With the group's 0.5 that makes 57.4, hence 57 below, and the group alone
  // gives 127.5, rounded to 128.
  CHECK(alpha() == 115);  // it looks so, too
  toggles[0]->Owner().Add<CanvasGroup>().Alpha = 0.5f;
  CHECK(alpha() == 57);
  toggles[0]->Interactable = true;
  CHECK(alpha() == 128);
  screen.Root->Add<CanvasGroup>().Interactable = false;
  Tap({0, 0});
  CHECK(said().empty());
}

TEST_CASE("sliders follow finger and keys between their ends") {
  TestScreen screen;
  auto& owner = AddBox(screen.Root, {400, 40}).Owner();
  owner.Add<Image>();
  Box& fill = AddChild(&owner, "Fill", {0, 0});
  Box& handle = AddChild(&owner, "Handle", {40, 40});
  auto& slider = owner.Add<Slider>();
  std::vector<float> told;
  slider.Changed += [&](float value) { told.push_back(value); };

  slider.Value = 0.25f;
  slider.Value = 0.25f;
  slider.Value = 7;
  slider.Value = 8;
  slider.Value = NAN;
  // 7 is held to the end at 1, 8 ends up there too and so is no change, and NAN is dropped.
  CHECK(told == std::vector{0.25f, 1.0f});
  CHECK(fill.AnchorMax->x == 1);

  Tap({100, 0});
  // The slider runs from -200 to 200, so a finger at 100 has 300 of 400 units behind it.
  CHECK(slider.Value.Get() == doctest::Approx(0.75f));
  CHECK(handle.AnchorMin->x == slider.Value);
  Touch(TouchPhase::Began, {100, 0});
  // Once pressed, the slider follows a finger far outside its box, and the value stops at the end.
  Touch(TouchPhase::Moved, {-900, 300});
  CHECK(slider.Value == 0);
  Touch(TouchPhase::Ended, {-900, 300});
  Press({Key::Right});
  CHECK(slider.Value == 0.05f);
  slider.Interactable = false;
  Press({Key::Right});
  Tap({0, 0});
  // The tap in the middle would have set 0.5.
  CHECK(slider.Value == 0.05f);
}

TEST_CASE("dropdowns open a list above everything, and it closes again") {
  TestScreen screen;
  auto& owner = AddBox(screen.Root, {300, 60}, {0, -400}).Owner();
  owner.Add<Image>();
  auto& label = AddChild(&owner, "Label", {280, 50}).Owner().Add<Text>();
  Box& list = AddChild(&owner, "List", {300, 180});
  list.AnchoredPosition = {0, -120};  // would leave the screen
  auto& item = AddChild(&list.Owner(), "Item", {300, 60}).Owner();
  item.Add<Image>();
  item.Add<Toggle>();
  AddChild(&item, "Text", {280, 50}).Owner().Add<Text>();
  auto& dropdown = owner.Add<Dropdown>();
  std::string told;
  dropdown.Changed += [&](int index) { told += std::to_string(index); };

  // The index is kept and told although it points at nothing yet; when the options arrive the
  // label follows without a second telling.
  dropdown.Index = 1;  // before there is anything to choose from
  dropdown.Options = std::vector<DropdownOption>{{"Rank"}, {"Score"}, {"Name"}};
  CHECK(label.Content == "Score");
  CHECK(told == "1");
  CHECK(!list.Owner().ActiveSelf());

  // Looked up anew each time, as the open list hangs below the root in a shade that goes when it
  // closes.
  const auto rows = [&] { return screen.Root->Find("DropdownShade/List")->GetAllInChildren<Toggle>(); };
  Tap({0, -400});
  REQUIRE(dropdown.IsOpen());
  REQUIRE(rows().size() == 3);
  CHECK(rows()[1]->IsOn);
  CHECK(Box::Of(rows()[0]->Owner())->WorldCorners()[0].y > -5.4f);
  rows()[2]->Submit();
  CHECK(told == "12");
  CHECK(label.Content == "Name");
  // The choice is told at once, but the shade is gone only after a frame.
  Frame::Step();
  CHECK(!screen.Root->Find("DropdownShade"));

  Press({Key::Enter});
  CHECK(!dropdown.IsOpen());  // nobody has marked it
  Press({Key::Tab});
  Press({Key::Enter});
  REQUIRE(dropdown.IsOpen());
  Press({Key::Back});
  CHECK(!dropdown.IsOpen());
  // Asked in the very frame that brought the key, in which the page would look for it as well.
  CHECK(!Input::KeyDown(Key::Back));  // the page does not hear of it
  Tap({0, -400});
  // Far from the list, so the tap hits nothing that could be chosen.
  Tap({-700, 300});
  CHECK(!dropdown.IsOpen());
  Tap({0, -400});
  REQUIRE(dropdown.IsOpen());
  dropdown.Options = std::vector<DropdownOption>{{"Price"}, {"Class"}, {"Name"}};
  CHECK(!dropdown.IsOpen());  // "Rank" would be "Price" now
  CHECK(told == "12");

  // Also when nothing is chosen yet, and among toggles of the page.
  dropdown.Index = -1;
  auto& tab = AddBox<Toggle>(screen.Root, {90, 90});
  // The rows come from this item. If they took its group along, marking or choosing one would
  // switch off the tab, which is checked at the end.
  item.Get<Toggle>()->Group = tab.Group = &SceneObject::Create("tabs")->Add<ToggleGroup>();
  tab.IsOn = true;
  Tap({0, -400});
  Input::FeedButton(PadButton::B, true);
  Frame::Step();
  Input::FeedButton(PadButton::B, false);
  CHECK(!dropdown.IsOpen());
  Frame::Step();
  Tap({0, -400});
  rows()[2]->Submit();
  CHECK(dropdown.Index == 2);
  CHECK(tab.IsOn);
}

TEST_CASE("text fields take keyboard, input method and clipboard") {
  // Locals are destroyed in reverse order, so strings declared before the screen outlive a field
  // that still tells its end.
  std::string told, ended;  // also when the screen ends
  TestScreen screen;
  auto& owner = AddBox(screen.Root, {300, 60}).Owner();
  owner.Add<Image>();
  auto& label = AddChild(&owner, "Label", {200, 50}).Owner().Add<Text>();
  auto& hint = AddChild(&owner, "Hint", {200, 50}).Owner().Add<Text>();
  auto& field = owner.Add<InputField>();
  field.Changed += [&](const std::string& text) { told += text + "|"; };
  field.Ended += [&](const std::string& text) { ended += text + "|"; };
  const auto type = [&](const char* text) {
    Input::FeedText(text);
    Frame::Step();
  };

  field.Content = "Ann";
  CHECK(told == "Ann|");
  CHECK(!hint.Owner().ActiveSelf());
  Press({Key::Tab});
  type("Zoë");  // in place of the marked text
  CHECK(told == "Ann|Zoë|");
  // Takes away the whole ë, both of its bytes. Shift and Left then mark the o, which the ö
  // replaces.
  Press({Key::Backspace});
  Press({Key::Shift, Key::Left});
  type("ö");
  CHECK(field.Content == "Zö");
  CHECK(label.Content == "Zö");

  Press({Key::Control, Key::A});
  Press({Key::Control, Key::X});
  CHECK(field.Content == "");
  CHECK(hint.Owner().ActiveSelf());
  Press({Key::Control, Key::V});
  Press({Key::Control, Key::V});
  CHECK(field.Content == "ZöZö");
  field.Limit = 6;
  // The limit counts UTF-16 units: ZöZö has 4, though 6 bytes. The return is dropped, the emoji
  // fills units 5 and 6, and "ab" finds no room.
  type("\r\U0001F600ab");  // two units and two more
  CHECK(field.Content == "ZöZö\U0001F600");

  // What the input method has not settled is shown, but not yet part of the text.
  field.Content = "";
  Input::FeedComposition("ni");
  Frame::Step();
  CHECK(label.Content == "ni");
  // The field must not act on it, or it would delete while the input method edits its own letters.
  Press({Key::Backspace});  // the input method's
  Input::FeedKey(Key::Back, true);
  Frame::Step();
  CHECK(!Input::KeyDown(Key::Back));  // nor does it close the page
  Input::FeedKey(Key::Back, false);
  // The composition ends empty before the settled text arrives, so nothing is shown twice.
  Input::FeedComposition("");
  type("你");
  CHECK(field.Content == "你");
  CHECK(label.Content == "你");
  Input::FeedComposition("好");
  Frame::Step();
  Tap({500, 300});
  // Leaving the field takes in what was still being composed.
  CHECK(std::exchange(ended, "") == "你好|");
  // Selecting marks the old text, so what is typed next replaces it.
  Selection::Set(&owner);
  type("你");

  CHECK(ended.empty());
  Press({Key::Enter});
  CHECK(ended == "你|");
  CHECK(!field.IsEditing());
  type("x");
  CHECK(field.Content == "你");
  // Enter ended the editing but left the field selected, so pressing it again takes it up once
  // more.
  Press({Key::Enter});  // there is nothing else to go to
  CHECK(field.IsEditing());

  // With a button for it, Enter sends the line, and the player writes the next one.
  field.EnterPresses = "Send";
  field.Limit = 0;
  std::string sent;
  AddChild(screen.Root, "Send", {10, 10}).Owner().Add<Button>().Clicked += [&] {
    sent = field.Content;
    field.Content = "";
  };
  Selection::Clear();
  Selection::Set(&owner);
  type("two\nlines");
  Press({Key::Enter});
  // A field has one line, so the newline becomes a space.
  CHECK(sent == "two lines");
  // Typed without selecting again: the field goes on editing after Enter has sent the line.
  type("roger");
  Input::FeedButton(PadButton::A, true);
  Frame::Step();
  Input::FeedButton(PadButton::A, false);
  CHECK(sent == "roger");
  type("x");
  Press({Key::Back});
  CHECK(field.Content == "");

  // Arrows go on to the next control: up and down always, and the others where the caret has nowhere to go.
  auto& above = AddBox<Image>(screen.Root, {100, 100}, {0, 200}).Owner();
  auto& right = AddBox<Image>(screen.Root, {100, 100}, {400, 0}).Owner();
  for (auto* next : {&above, &right}) next->Add<Button>();
  Selection::Set(&owner);
  // The field is empty here, so Right leaves it; with an x in it, the same key below does not.
  Press({Key::Right});
  CHECK(Selection::Object() == &right);
  Press({Key::Left});
  type("x");
  Press({Key::Right});
  CHECK(field.IsEditing());
  Press({Key::Up});
  CHECK(Selection::Object() == &above);
  // Hidden so that they take no part in the keys and taps that follow.
  for (auto* next : {&above, &right}) next->SetActive(false);
  Selection::Clear();

  // A long text moves with the caret; the finger places it.
  field.Limit = 0;
  field.Content = "the quick brown fox jumps";
  // The label spans -100 to 100, so this is the left edge and the caret lands before the first
  // letter.
  Tap({-95, 0});
  type("X");
  CHECK(field.Content.Get() == "Xthe quick brown fox jumps");
  CHECK(label.Content->starts_with("Xthe"));
  Press({Key::End});
  CHECK(label.Content->ends_with("jumps"));
  // The label holds just the part that fits its 200 units; the field keeps the whole text.
  CHECK(label.PreferredWidth(label.Content.Get()) <= 200);
  Input::FeedComposition("as wide as the field");
  Frame::Step();
  Input::FeedComposition("");
  Frame::Step();
  // The long composition pushed the view along; once it is dropped, the end of the text has to
  // come back.
  CHECK(label.Content->ends_with("fox jumps"));
  Press({Key::Control, Key::Backspace});
  CHECK(field.Content.Get() == "Xthe quick brown fox ");
  Press({Key::Back});
  // Back gives up the editing as a whole: the typed X goes along with the deleted word.
  CHECK(field.Content == "the quick brown fox jumps");
  CHECK(!Input::KeyDown(Key::Back));
  Tap({-95, 0});
  Press({Key::End});
  Touch(TouchPhase::Began, {90, 0});
  // A frame for each step, as the view moves on while the finger is held beyond the edge.
  for (const float x : {-200, -210, -220}) Touch(TouchPhase::Moved, {x, 0});  // towards its hidden beginning
  Touch(TouchPhase::Ended, {-220, 0});
  CHECK(label.Content->starts_with("the"));
  label.Box().SizeDelta = {600, 50};
  Frame::Step();
  CHECK(label.Content == field.Content);
  label.Box().SizeDelta = {200, 50};
  Press({Key::Enter});
  field.Content = "fly low";
  Tap({-95, 0});
  Tap({-95, 0});  // marks the word
  type("keep");
  CHECK(field.Content.Get() == "keep low");
  Press({Key::Enter});
  // Both are continuation bytes of UTF-8 without a first byte. Code that steps from letter to
  // letter must cope with finding none.
  field.Content = "\x80\xBF";  // no letter begins in this text
  CHECK(label.Content == field.Content);
  field.IsPassword = true;
  field.Content = "äb";
  // One dot for each letter, not for each byte: "äb" has three bytes.
  CHECK(label.Content.Get() == "••");
}

/// A list of 10 rows, of which 4 are seen.
struct TestList : TestScreen {
  TestList() {
    auto& owner = AddBox(Root, {400, 400}).Owner();
    Box& viewport = AddChild(&owner, "Viewport", {400, 400});
    viewport.Owner().Add<Mask>();
    viewport.Owner().Add<Image>();
    Content = &AddChild(&viewport.Owner(), "Content", {400, 1000});
    // Hung from the middle of the top edge, so that AnchoredPosition.y is the distance scrolled
    // down: 0 at the top, 1000 - 400 = 600 at the bottom.
    Content->AnchorMin = Content->AnchorMax = Content->Pivot = {0.5f, 1};
    Content->AnchoredPosition = {0, 0};
    View = &owner.Add<ScrollView>();
    View->Changed += [this](glm::vec2) { Told++; };
    Frame::Step();
  }
  float Offset() const { return Content->AnchoredPosition->y; }
  // Hands over the count and resets it, so each question covers the time since the last.
  int Heard() { return std::exchange(Told, 0); }

  Box* Content;
  ScrollView* View;
  int Told = 0;
};

TEST_CASE("scroll positions run from 0 to 1, and whoever moves the content is told") {
  TestList list;
  CHECK(list.Heard() == 0);
  CHECK(list.View->Position() == glm::vec2(0, 1));
  list.View->SetPosition({0.5f, 0.25f});
  // 1 is the top and 0 the bottom, so 0.25 means 0.75 * 600 = 450.
  CHECK(list.Offset() == doctest::Approx(450));
  CHECK(list.View->Position().x == 0);  // nothing is hidden there
  list.View->SetPosition(1, NAN);
  CHECK(list.Offset() == doctest::Approx(450));
  // Moving the content tells nothing yet; listeners hear of it once, in the next frame.
  CHECK(list.Heard() == 0);
  const auto mask = list.View->Viewport->Get<Mask>();
  list.View->Fade = 200;
  Frame::Step();
  // 600 - 450 = 150 units are hidden below and 450 above, where Fade limits it to 200.
  CHECK(mask->Fade == Edges{.Bottom = 150, .Top = 200});  // fades where there is more, and no further than that
  CHECK(list.Heard() == 1);
  list.Content->AnchoredPosition = {0, 200};
  Frame::Step();
  CHECK(list.Heard() == 1);
  Frame::Step();
  CHECK(list.Heard() == 0);
  Box& viewport = *Box::Of(*list.View->Viewport);
  viewport.Pivot = {0.5f, 1};
  Frame::Step();
  // Drops whatever the new pivot caused, so that the next count belongs to the new size alone.
  list.Heard();
  viewport.SizeDelta = {400, 450};  // more rows come to be seen
  Frame::Step();
  CHECK(list.Heard() == 1);
  viewport.SizeDelta = {400, 400};

  ScrollTo(list.View, {0, 0}, 0.1f);
  for (int i = 0; i < 10; i++) Frame::Step();
  CHECK(list.Offset() == doctest::Approx(600));
  list.Content->SizeDelta = {400, 300};  // rows went: what is left comes back
  // What is left fits the viewport, so the position reads as the top at once, while the content
  // still has to glide back.
  CHECK(list.View->Position() == glm::vec2(0, 1));
  for (int i = 0; i < 120; i++) Frame::Step();
  CHECK(list.Offset() == doctest::Approx(0).epsilon(0.01));
}

TEST_CASE("arrows go through all rows of a list, and then leave it") {
  TestList list;
  std::vector<Ref<SceneObject>> way;
  for (int row = 0; row < 10; row++) {
    Box& box = AddChild(&list.Content->Owner(), "row", {400, 80});
    box.AnchorMin = box.AnchorMax = {0.5f, 1};
    box.AnchoredPosition = {0, -50 - 100 * row};
    way.push_back(&box.Owner());
  }
  way.push_back(&AddBox(list.Root, {400, 80}, {0, -400}).Owner());
  for (const auto& button : way) {
    button->Add<Image>();
    button->Add<Button>();
  }
  // Nothing is selected at first, so the first press begins at row 0. From row 4 on the next one
  // is out of sight, and the last press leaves the list for the button below it.
  for (const auto& next : way) {
    Press({Key::Down});
    CHECK(Selection::ByKeys() == next);
  }
  list.View->SetPosition({0, 1});
  Press({Key::Up});
  CHECK(Selection::ByKeys() == way[3]);  // from below to what is seen
  list.View->SetPosition({0, 0});
  Press({Key::Up});
  // The list stands at its end, showing rows 6 to 9, so the selected row 3 is hidden; the way
  // still goes on from there.
  CHECK(Selection::ByKeys() == way[2]);  // the list comes back
}

TEST_CASE("fingers and wheel scroll in real time, beyond the ends and back") {
  TestList list;
  // Game time all but stands still, so whatever moves below moves by real time. The scale is
  // shared, hence the reset at the end.
  Clock::Scale = 0.00001f;
  const auto drag = [&](float from, float to) {
    Touch(TouchPhase::Began, {0, from});
    for (int i = 1; i <= 5; i++) Touch(TouchPhase::Moved, {0, from + (to - from) * static_cast<float>(i) / 5});
  };
  drag(-100, 0);
  // The steps are 20 units: the first one begins the drag, and the other four move the list.
  CHECK(list.Offset() == doctest::Approx(80));  // it follows from where the drag began
  Touch(TouchPhase::Ended, {0, 0});

  const float before = list.Offset();
  Frame::Step();
  const float first = list.Offset() - before;
  REQUIRE(first > 5);
  float last = 0;
  // Makes room, so that the end of the list does not brake the glide whose slowing is measured.
  list.Content->SizeDelta = {400, 10'000};
  for (int i = 0; i < 60; i++) {
    const float place = list.Offset();
    Frame::Step();
    last = list.Offset() - place;
  }
  CHECK(last / first == doctest::Approx(0.14).epsilon(0.02));
  list.View->StopMovement();
  const float stopped = list.Offset();
  Frame::Step();
  CHECK(list.Offset() == stopped);

  list.Content->SizeDelta = {400, 1000};
  list.View->SetPosition(1, 1);
  drag(0, -190);
  // The finger goes 152 units beyond its first step, and the content follows by less than 120 of
  // them.
  CHECK(list.Offset() < -30);
  CHECK(list.Offset() > -120);  // it gives way ever less
  Touch(TouchPhase::Ended, {0, -190});
  Touch(TouchPhase::Began, {0, 0});  // grabbed on its way back
  const float caught = list.Offset();
  REQUIRE(caught < -30);
  Touch(TouchPhase::Moved, {0, -11});
  // Catching the list must not make it jump to where an unhindered drag would have put it.
  CHECK(std::abs(list.Offset() - caught) < 15);
  Touch(TouchPhase::Ended, {0, -11});
  for (int i = 0; i < 120; i++) Frame::Step();
  CHECK(list.Offset() == doctest::Approx(0));

  Input::FeedWheel(-1, kMiddle);
  for (int i = 0; i < 60; i++) Frame::Step();
  CHECK(list.Offset() == doctest::Approx(160).epsilon(0.01));
  CHECK(Input::Touches().empty());  // it does not pinch here
  Input::FeedWheel(9, kMiddle);
  for (int i = 0; i < 60; i++) {
    Frame::Step();
    // Checked in each frame: unlike a finger, the wheel does not pull the content beyond its end.
    CHECK(list.Offset() >= -0.01f);
  }
  Clock::Scale = 1;
}

TEST_CASE("whoever grabs a list has it") {
  TestList list;
  list.Content->SizeDelta = {400, 10'000};
  const auto drag = [&](float from, int64_t finger) {  // 40 in two frames, after the one that begins it
    Touch(TouchPhase::Began, {0, from}, finger);
    for (int i = 1; i <= 3; i++) Touch(TouchPhase::Moved, {0, from + static_cast<float>(i) * 20}, finger);
  };
  ScrollTo(list.View, {0, 0.5f}, 1);
  for (int i = 0; i < 5; i++) Frame::Step();
  Touch(TouchPhase::Began, {0, 0});
  const float grabbed = list.Offset();
  Frame::Step();
  // The touch ends the glide at once, even before it moves.
  CHECK(list.Offset() == grabbed);
  Touch(TouchPhase::Ended, {0, 0});

  // A second finger goes on when the first is lifted.
  list.View->SetPosition(1, 1);
  drag(0, 5);
  drag(-100, 6);
  // The 40 come from the first finger; the second one's drag adds nothing while the first is down.
  CHECK(list.Offset() == doctest::Approx(40));
  Touch(TouchPhase::Ended, {0, 60}, 5);
  Touch(TouchPhase::Moved, {0, -30}, 6);
  // The place is taken after the first move of the new finger, and from there the list follows one
  // to one: -30 to 0 adds 30.
  const float taken = list.Offset();
  Touch(TouchPhase::Moved, {0, 0}, 6);
  CHECK(list.Offset() == doctest::Approx(taken + 30));

  // Code may move it under the finger.
  list.View->SetPosition(1, 0.5f);
  const float placed = list.Offset();
  Touch(TouchPhase::Moved, {0, 20}, 6);
  // The drag goes on from the new place instead of returning to the old one.
  CHECK(list.Offset() == doctest::Approx(placed + 20));
  Touch(TouchPhase::Cancelled, {0, 20}, 6);

  // A short flick is as fast as the finger.
  Tap({0, 0});
  drag(0, 5);
  Touch(TouchPhase::Ended, {0, 60});
  const float lifted = list.Offset();
  Frame::Step();
  // The finger made 20 units a frame, and the glide has to start at nearly that.
  CHECK(list.Offset() - lifted > 18);
}

TEST_CASE("a drag reaches the list that scrolls its way") {
  TestList list;
  auto& owner = AddBox(&list.Content->Owner(), {400, 1000}).Owner();
  Box& viewport = AddChild(&owner, "Viewport", {400, 1000});
  viewport.Owner().Add<Image>();
  Box& content = AddChild(&viewport.Owner(), "Content", {800, 1000});
  auto& inner = owner.Add<ScrollView>();
  inner.Horizontal = true;
  inner.Vertical = false;
  const auto drag = [&](glm::vec2 way) {
    Touch(TouchPhase::Began, {0, 0});
    for (int i = 1; i <= 3; i++) Touch(TouchPhase::Moved, way * static_cast<float>(i));
    // Read before the touch is cancelled, so that no later movement mixes in. Two of the three
    // steps count, which gives 2 * 40 = 80 and 2 * -30 = -60.
    const glm::vec2 moved(content.AnchoredPosition->x, list.Offset());
    Touch(TouchPhase::Cancelled, way * 3.0f);
    return moved;
  };
  CHECK(drag({3, 40}) == glm::vec2(0, 80));
  // Both lists must stand still, or the rest of the first drag would change the numbers of the
  // second.
  inner.StopMovement();
  list.View->StopMovement();
  const float offset = list.Offset();
  CHECK(drag({-30, 4}) == glm::vec2(-60, offset));
}

TEST_CASE("a tap may tremble where there is nothing to drag; one that stops a list is no click") {
  TestList list;
  auto& row = AddBox<Button>(&list.Content->Owner(), {400, 1000});
  row.Owner().Add<Image>();
  int clicks = 0;
  row.Clicked += [&] { clicks++; };
  const auto tremble = [] {
    Touch(TouchPhase::Began, {0, 0});
    // About 14 units, enough to begin a drag where something can be scrolled.
    Touch(TouchPhase::Moved, {8, 12});
    Touch(TouchPhase::Ended, {8, 12});
  };
  list.Content->SizeDelta = {400, 400};
  tremble();
  CHECK(clicks == 1);
  list.Content->SizeDelta = {400, 1000};
  tremble();
  // Still the click from before: with content to scroll, the same trembling became a drag and
  // added none.
  CHECK(std::exchange(clicks, 0) == 1);
  list.View->SetPosition(1, 1);
  list.View->StopMovement();

  Touch(TouchPhase::Began, {0, -100});
  for (int i = 1; i <= 5; i++) Touch(TouchPhase::Moved, {0, -100 + i * 20});
  Touch(TouchPhase::Ended, {0, 0});
  Frame::Step();
  Tap({0, 0});
  // This tap caught the gliding list; the next one finds it at rest and clicks.
  CHECK(clicks == 0);
  Tap({0, 0});
  CHECK(clicks == 1);
}
