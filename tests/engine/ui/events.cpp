/*
 * Drives the interface with fed touches, keys and wheel turns, and compares what its components
 * report with expected text. The witnesses append to one string shared by them all, and
 * Witness::Read hands it over and empties it, so a check sees just what came since the last
 * reading. Input takes effect in Frame::Step, which is why Touch feeds, steps and reads in that
 * order. The test of keys asks Selection and the Clicked events of its buttons instead.
 */
#include "tests/engine/ui/events.h"

#include <doctest/doctest.h>

#include "engine/input/Input.h"
#include "engine/object/Frame.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Pointers.h"
#include "engine/ui/controls/Selection.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "tests/engine/ui/Screen.h"

static std::string seen;
static void Add(const std::string& name, const char* what, const PointerEvent& event) {
  seen += (seen.empty() ? "" : " ") + name + "." + what + (event.Moving ? "(moving)" : "");
}

std::string Witness::Read() { return std::exchange(seen, ""); }
// The entry is written before Then runs, so it is in the log even when Then hides or destroys the
// object.
void Witness::Note(const char* what, const PointerEvent& event) {
  Add(Name, what, event);
  if (Then) Then(what);
}
void Witness::Press(PointerEvent& event) { Note("press", event); }
void Witness::Release(PointerEvent& event) { Note("release", event); }
bool Witness::TakesHeld(const PointerEvent&) const { return Holds; }
void ClickWitness::Click(PointerEvent& event) { Note("click", event); }
// These go straight to Add: a DragWitness is no Witness, so it has neither Note nor Then.
void DragWitness::OnBeginDrag(PointerEvent& event) { Add(Name, "begin", event); }
void DragWitness::OnDrag(PointerEvent& event) { Add(Name, "drag", event); }
void DragWitness::OnEndDrag(PointerEvent& event) { Add(Name, "end", event); }

static constexpr glm::vec2 kMiddle(960, 540);  // of the screen

/// What the next frame brings.
static std::string Touch(TouchPhase phase, glm::vec2 place, int64_t finger = 5) {
  Input::FeedTouch(finger, phase, kMiddle + place);
  Frame::Step();
  return Witness::Read();
}
static std::string Tap(glm::vec2 place) {
  // The two phases take a frame each, and the declarators run from left to right, so the finger
  // comes down before it is lifted.
  const std::string down = Touch(TouchPhase::Began, place), up = Touch(TouchPhase::Ended, place);
  return down + (up.empty() ? "" : " ") + up;
}

template <class T>
static T& AddWitness(const Ref<SceneObject>& parent, const std::string& name, glm::vec2 size,
                     glm::vec2 place = glm::vec2(0)) {
  T& witness = AddBox<T>(parent, size, place);
  witness.Name = name;
  return witness;
}

TEST_CASE("a touch presses, releases and clicks what lies nearest above the graphic") {
  TestScreen screen;
  auto& list = AddWitness<DragWitness>(screen.Root, "list", {800, 800});
  auto& button = AddWitness<ClickWitness>(&list.Owner(), "button", {200, 100});
  // A second handler on the same object: press and release reach both, but the click goes to the
  // ClickWitness alone.
  button.Owner().Add<Witness>().Name = "beside";
  AddBox<Image>(&button.Owner(), {200, 100});
  AddBox<Image>(&list.Owner(), {100, 100}, {300, 0});  // belongs to the list alone

  CHECK(Tap({10, 0}) == "button.press beside.press button.release beside.release button.click");
  CHECK(Tap({300, 0}).empty());

  // A finger that leaves the button does not click; one that moves far enough drags the list.
  CHECK(Touch(TouchPhase::Began, {0, 0}) == "button.press beside.press");
  // 9 units from where the finger came down are still a press; at 11 the button is released
  // without a click, and the list gets its begin and its first drag in the same frame.
  CHECK(Touch(TouchPhase::Moved, {0, 9}).empty());
  CHECK(Touch(TouchPhase::Moved, {0, 11}) ==
        "button.release(moving) beside.release(moving) list.begin(moving) list.drag(moving)");
  CHECK(Touch(TouchPhase::Moved, {0, 12}) == "list.drag(moving)");
  CHECK(Touch(TouchPhase::Ended, {0, 12}) == "list.end(moving)");
  // Without the list nothing takes the drag, so the button stays pressed until the finger is
  // lifted, and 200 units away that is no click.
  list.SetEnabled(false);
  CHECK(Touch(TouchPhase::Began, {0, 0}) == "button.press beside.press");
  CHECK(Touch(TouchPhase::Ended, {0, 200}) == "button.release beside.release");
  Touch(TouchPhase::Began, {0, 0});
  CHECK(Touch(TouchPhase::Cancelled, {0, 0}) == "button.release beside.release");

  // What is hidden while it is pressed gets its release, and its next tap.
  Touch(TouchPhase::Began, {0, 0});
  button.Owner().SetActive(false);
  Frame::Step();
  CHECK(Witness::Read() == "button.release beside.release");
  button.Owner().SetActive(true);
  // The release was told when the button was hidden, so lifting the finger must not tell it again.
  CHECK(Touch(TouchPhase::Ended, {0, 0}).empty());
  CHECK(Tap({0, 0}) == "button.press beside.press button.release beside.release button.click");

  // A tap that is over within a frame counts, wherever that frame has moved the button; a longer one looks again.
  for (const bool isHeld : {false, true}) {
    Touch(TouchPhase::Began, {0, 0});
    if (isHeld) Frame::Step();
    // The button now covers 250 to 350 in height, so the finger at 0 is no longer over it.
    button.Owner().SetLocalPosition({0, 300, 0});
    CHECK(Touch(TouchPhase::Ended, {0, 0}) ==
          (isHeld ? "button.release beside.release" : "button.release beside.release button.click"));
    button.Owner().SetLocalPosition({0, 0, 0});
  }

  // A handler may destroy the object that is being told.
  auto& brief = AddWitness<ClickWitness>(&list.Owner(), "brief", {50, 50}, {-300, 0});
  brief.Owner().Add<Image>();
  brief.Then = [&](std::string_view what) {
    // With the object gone after its release, the click that would follow has nobody to go to.
    if (what == "release") DestroyNow(&brief.Owner());
  };
  CHECK(Tap({-300, 0}) == "brief.press brief.release");
  button.Then = [&](std::string_view what) {
    if (what == "click") DestroyNow(&list.Owner());
  };
  CHECK(Tap({0, 0}) == "button.press beside.press button.release beside.release button.click");
}

TEST_CASE("a press selects, and keys go on from there") {
  TestScreen screen;
  std::vector<Button*> buttons;
  std::string clicked;
  for (int i = 0; i < 6; i++) {  // two columns
    // Button 3, for example, stands at (250, -150): right column, second row.
    auto& button = AddBox<Button>(screen.Root, {200, 100}, {i % 2 * 250, -(i / 2) * 150});
    button.Owner().Add<Image>();
    button.Clicked += [&clicked, i] { clicked += std::to_string(i); };
    buttons.push_back(&button);
  }
  const auto selected = [&] {
    const auto at =
        std::ranges::find_if(buttons, [](const Button* b) { return Selection::Object().Get() == &b->Owner(); });
    return at == buttons.end() ? -1 : static_cast<int>(at - buttons.begin());
  };
  const auto press = [&](Key key) {
    // Down and up are fed before the same frame, so a key let go at once has to count as well.
    Input::FeedKey(key, true);
    Input::FeedKey(key, false);
    Frame::Step();
    return selected();
  };

  Tap({250, 0});
  CHECK(selected() == 1);
  CHECK(clicked == "1");
  CHECK(press(Key::Down) == 3);
  CHECK(press(Key::Left) == 2);
  CHECK(press(Key::Tab) == 3);
  CHECK(press(Key::Enter) == 3);
  CHECK(clicked == "13");

  // Out of reach: covered, cut off by its group, or not to be used.
  buttons[4]->Interactable = false;
  // From 3 the next would be 4, which is switched off, so Tab goes on to 5.
  CHECK(press(Key::Tab) == 5);
  auto& group = buttons[5]->Owner().Add<CanvasGroup>();
  group.Interactable = false;
  press(Key::Enter);
  Tap({250, -300});
  CHECK(clicked == "13");
  CHECK(selected() == 5);
  // The picture spans -300 to 300 and -75 to 75. Button 1 reaches to 350, yet it counts as
  // covered, so Tab wraps from 5 past 0 and 1.
  AddBox<Image>(screen.Root, {600, 150});
  CHECK(press(Key::Tab) == 2);  // the first two lie below the picture
  Selection::Set(&buttons[0]->Owner());
  press(Key::Enter);
  CHECK(clicked == "13");

  Tap({800, 400});
  CHECK(selected() == -1);
  CHECK(press(Key::Up) == 2);  // an arrow begins, too
  Tap({0, -150});
  buttons[2]->Owner().SetActive(false);
  // Asked without a frame in between: hiding the selected object ends the selection at once.
  CHECK(selected() == -1);
}

TEST_CASE("who taps twice means what lay there at first") {
  TestScreen screen;
  auto& below = AddWitness<ClickWitness>(screen.Root, "below", {800, 800});
  below.Owner().Add<Image>();
  auto& page = AddWitness<ClickWitness>(screen.Root, "page", {400, 400});
  page.Owner().Add<Image>();
  const auto wait = [](int frames) {
    for (int i = 0; i < frames; i++) Frame::Step(0.1);
  };
  page.Then = [&](std::string_view what) {
    if (what == "click") page.Owner().SetActive(false);
  };
  CHECK(Tap({}) == "page.press page.release page.click");
  // The page has just gone from under the finger, so this tap is swallowed instead of reaching
  // what lies below.
  CHECK(Tap({10, 0}) == "");
  CHECK(Tap({100, 0}) == "below.press below.release below.click");  // somewhere else
  CHECK(Tap({100, 0}) == "below.press below.release below.click");  // as often as he likes

  // A page that is slow to open.
  wait(7);
  Pointers::TellOfChange(page.Owner());
  page.Owner().SetActive(true);
  // One frame of 3 is far longer than the waits of 0.7 used here, and still the tap right after it
  // is ignored; the six short frames that follow are enough.
  Frame::Step(3);
  CHECK(Tap({100, 0}) == "");
  wait(6);
  CHECK(Tap({100, 0}) == "page.press page.release page.click");

  // The same button, but it means something else by now.
  page.Then = nullptr;
  page.Owner().SetActive(true);
  wait(7);
  CHECK(Tap({}) == "page.press page.release page.click");
  Pointers::TellOfChange(page.Owner());
  CHECK(Tap({}) == "");
}

TEST_CASE("each finger is told apart, and the interface knows what lies below it") {
  TestScreen screen;
  auto& left = AddWitness<ClickWitness>(screen.Root, "left", {100, 100}, {-200, 0});
  auto& right = AddWitness<ClickWitness>(screen.Root, "right", {100, 100}, {200, 0});
  left.Owner().Add<Image>();
  right.Owner().Add<Image>();
  Touch(TouchPhase::Began, {-200, 0}, 5);
  CHECK(Touch(TouchPhase::Began, {200, 0}, 6) == "right.press");
  // The argument is not the number of the finger: 5 and 6 were fed, and 0 and 1 are asked for.
  CHECK(Pointers::IsOverInterface(0));
  CHECK(Touch(TouchPhase::Ended, {-200, 0}, 5) == "left.release left.click");
  // Nobody here takes drags, so leaving the button tells nothing; the release comes with the
  // lifting, without a click.
  CHECK(Touch(TouchPhase::Moved, {200, 300}, 6).empty());
  CHECK(!Pointers::IsOverInterface(1));
  CHECK(Touch(TouchPhase::Ended, {200, 300}, 6) == "right.release");

  // The wheel plays fingers, but they press nothing.
  Input::FeedWheel(1, kMiddle + glm::vec2(-100, 0));
  // The log is read once after 30 frames, so a press in whichever of them would show.
  for (int i = 0; i < 30; i++) Frame::Step();
  CHECK(Witness::Read().empty());
}
