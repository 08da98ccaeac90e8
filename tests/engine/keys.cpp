#include <doctest/doctest.h>

#include "engine/input/BackKey.h"
#include "engine/input/Gestures.h"
#include "engine/input/Input.h"
#include "engine/input/KeyFinger.h"
#include "engine/input/KeyStick.h"
#include "engine/input/KeySwipe.h"
#include "engine/object/Frame.h"
#include "engine/ui/controls/Answer.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Pointers.h"
#include "engine/ui/controls/Selection.h"
#include "engine/ui/graphics/Image.h"
#include "tests/engine/ui/Screen.h"
#include "tests/engine/ui/events.h"

namespace {

void Hold(std::initializer_list<Key> keys, bool down = true) {
  for (const Key key : keys) Input::FeedKey(key, down);
}
void Run(double seconds, int rate = 60) {
  for (int i = 0; i < std::lround(seconds * rate); i++) Frame::Step(1.0 / rate);
}
/// One frame, and what the fingers do in it: "0 Began 960,540".
std::string Touches() {
  Frame::Step();
  std::string text;
  for (const Touch& touch : Input::Touches()) {
    text += (text.empty() ? "" : "; ") + std::to_string(touch.Id) + " " + EnumName(touch.Phase) + " " +
            Value(std::round(touch.Position.x)).Text() + "," + Value(std::round(touch.Position.y)).Text();
  }
  return text;
}

}  // namespace

TEST_CASE("keys and the left stick steer, and tilt a device without a sensor") {
  TestScreen screen;
  const auto near = [](glm::vec2 a, glm::vec2 b) { return glm::distance(a, b) < 0.001f; };
  for (const int rate : {20, 60}) {
    Hold({Key::Right, Key::W});
    Run(0.2, rate);
    CHECK(near(Input::Steering(), {0.8f, 0.8f}));  // in a quarter of a second
    Hold({Key::Right}, false);
    Hold({Key::A});
    Run(0.1, rate);
    CHECK(near(Input::Steering(), {-0.08f, 1}));  // back in a tenth, then to the other side
    Hold({Key::A, Key::W}, false);
    Run(0.1, rate);
    CHECK(near(Input::Steering(), {0, 0}));
  }

  CHECK(glm::distance(Input::Acceleration(), glm::vec3(0, -std::sqrt(0.5f), -std::sqrt(0.5f))) < 0.001f);
  Input::FeedLeftStick({0.1f, 0.1f});
  CHECK(near(Input::Steering(), {0, 0}));  // it never rests quite in the middle
  Input::FeedLeftStick({0, 1});            // up: the upper edge comes nearer, by 30 degrees
  CHECK(glm::distance(Input::Acceleration(),
                      glm::vec3(0, -std::cos(glm::radians(15.f)), -std::sin(glm::radians(15.f)))) < 0.001f);
  CHECK(Input::RestingAcceleration().y == doctest::Approx(-std::sqrt(0.5f)));
  Input::FeedLeftStick({1, 0});
  CHECK(Input::Acceleration().x == doctest::Approx(0.5f));
  Input::FeedAcceleration(glm::vec3(0, 0, -1));
  CHECK(Input::Acceleration() == glm::vec3(0, 0, -1));
  CHECK(Input::RestingAcceleration() == glm::vec3(0, 0, -1));
  Input::FeedAcceleration({});
  Input::FeedLeftStick({0, 0});
  Frame::Step();
  CHECK(near(Input::Steering(), {0, 0}));
}

TEST_CASE("a key presses its control as a finger would, but selects nothing") {
  TestScreen screen;
  auto& button = AddBox<ClickWitness>(screen.Root, {200, 100}, {500, -300});
  button.Name = "fire";
  button.Owner().Add<Selectable>();
  button.Owner().Add<Image>();
  auto& key = button.Owner().Add<KeyFinger>();
  key.Keys = {Key::Space};
  key.Buttons = {PadButton::RightTrigger};
  const auto next = [] {
    Frame::Step();
    return Witness::Read();
  };

  Hold({Key::Space});
  CHECK(next() == "fire.press");
  CHECK(!Selection::Object());
  Input::FeedButton(PadButton::RightTrigger, true);
  CHECK(next().empty());
  Hold({Key::Space}, false);
  CHECK(next().empty());  // the controller still holds it
  Input::FeedButton(PadButton::RightTrigger, false);
  CHECK(next() == "fire.release fire.click");

  // A button that is covered, hidden or without the keys is released without a click, and out of reach.
  const auto dialog = &AddBox<Image>(screen.Root, {1920, 1080}).Owner();
  dialog->SetActive(false);
  const std::pair<const char*, std::function<void(bool)>> losses[] = {
      {"covered", [&](bool lost) { dialog->SetActive(lost); }},
      {"hidden", [&](bool lost) { button.Owner().SetActive(!lost); }},
      {"the window has lost the keys", [&](bool lost) {
         if (lost) Input::FeedLoss();
       }}};
  for (const auto& [what, lose] : losses) {
    INFO(what);
    Hold({Key::Space});
    CHECK(next() == "fire.press");
    lose(true);
    CHECK(next() == "fire.release");
    Hold({Key::Space}, false);
    CHECK(next().empty());
    lose(false);
    next();
  }
  // While a finger could be played, Tab doesn't move the selection.
  const auto other = &AddBox<Image>(screen.Root, {100, 100}, {-500, 0}).Owner();
  other->Add<Selectable>();
  const auto tab = [&] {
    Hold({Key::Tab});
    next();
    Hold({Key::Tab}, false);
    next();
    return Selection::Object();
  };
  CHECK(!tab());
  key.SetEnabled(false);
  CHECK(tab());
  key.SetEnabled(true);
  Selection::Clear();

  dialog->SetActive(true);
  Hold({Key::Space});
  CHECK(next().empty());
  Hold({Key::Space}, false);
  dialog->SetActive(false);
  Input::StartTyping({0, 0}, {0, 0});
  Hold({Key::Space});
  CHECK(next().empty());  // it writes a blank
  Hold({Key::Space}, false);
  Input::StopTyping();
  next();

  // Below a small dialog the control is still seen, but only the dialog gets the key.
  auto& close = AddBox<ClickWitness>(screen.Root, {100, 100}, {-500, 300});
  close.Name = "close";
  close.Owner().Add<Image>();
  auto& same = close.Owner().Add<KeyFinger>();
  same.Keys = key.Keys;
  same.Buttons = key.Buttons;
  Hold({Key::Space});
  CHECK(next() == "close.press");
  Hold({Key::Space}, false);
  CHECK(next() == "close.release close.click");
  Input::FeedButton(PadButton::RightTrigger, true);
  CHECK(next() == "close.press");
  Input::FeedButton(PadButton::RightTrigger, false);
  next();
}

TEST_CASE("what works as long as it is held takes a key or a finger that has waited for it") {
  TestScreen screen;
  auto& button = AddBox<Witness>(screen.Root, {200, 100}, {500, -300});
  button.Name = "fire";
  button.Holds = true;
  button.Owner().Add<Image>();
  button.Owner().Add<KeyFinger>().Keys = {Key::Space};
  auto& cover = AddBox<Image>(screen.Root, {1920, 1080}).Owner();
  const auto after = [](double seconds) {
    Run(seconds);
    return Witness::Read();
  };
  const auto touch = [](TouchPhase phase, glm::vec2 place) { Input::FeedTouch(5, phase, place); };
  for (const bool byKey : {true, false}) {
    CAPTURE(byKey);
    cover.SetActive(true);
    byKey ? Hold({Key::Space}) : touch(TouchPhase::Began, {1460, 240});
    CHECK(after(0.1).empty());
    cover.SetActive(false);
    CHECK(after(1) == "fire.press");
    button.Owner().SetActive(false);
    CHECK(after(0.1) == "fire.release");
    Pointers::TellOfChange(button.Owner());  // as when its page comes back behind a film
    button.Owner().SetActive(true);
    CHECK(after(0.1) == "fire.press");
    byKey ? Hold({Key::Space}, false) : touch(TouchPhase::Ended, {1460, 240});
    CHECK(after(0.1) == "fire.release");
  }
  touch(TouchPhase::Began, {100, 900});
  after(1);
  touch(TouchPhase::Moved, {1460, 240});  // it only passes by
  CHECK(after(1).empty());
  touch(TouchPhase::Ended, {1460, 240});
  after(0.1);
}

TEST_CASE("Enter gives a page's answer, unless the player has gone elsewhere by keys, and nothing in flight") {
  TestScreen screen;
  std::string pressed;
  const auto add = [&](const char* name, glm::vec2 place) {
    auto& button = AddBox<Button>(screen.Root, {200, 100}, place);
    button.Owner().Add<Image>();
    button.Clicked += [&pressed, name] { pressed += name; };
    return &button.Owner();
  };
  const auto close = add("close", {500, 300}), settings = add("settings", {0, -150}), answer = add("answer", {0, 0});
  close->Add<PageHead>();
  answer->Add<Answer>();
  const auto press = [&](Key key) {
    pressed.clear();
    Hold({key});
    Run(0.1);
    Hold({key}, false);
    Run(1);
    return pressed;
  };
  CHECK(press(Key::Enter) == "answer");
  press(Key::Down);
  CHECK(Selection::Object() == answer);
  press(Key::Down);
  CHECK(Selection::Object() == settings);
  CHECK(press(Key::Enter) == "settings");

  const auto next = add("next", {700, -300});  // far aside, but nothing else lies below
  press(Key::Down);
  CHECK(Selection::Object() == next);
  press(Key::Left);
  CHECK(Selection::Object() == settings);

  // The page's head comes last.
  add("money", {200, 260})->Add<PageHead>();
  Selection::Set(answer);
  press(Key::Right);
  CHECK(Selection::Object() == next);
  Selection::Set(settings);

  // A controller's cross and its A do the same.
  const auto pad = [&](PadButton button) {
    pressed.clear();
    Input::FeedButton(button, true);
    Run(0.1);
    Input::FeedButton(button, false);
    Run(0.1);
    return pressed;
  };
  CHECK(pad(PadButton::A) == "settings");
  pad(PadButton::Up);
  CHECK(pad(PadButton::A) == "answer");

  // Arrows that choose steer nothing, letters do: a plane may fly on below the page.
  Hold({Key::Left, Key::W});
  Run(1);
  CHECK(Input::Steering() == glm::vec2(0, 1));
  Hold({Key::Left, Key::W}, false);
  Run(1);

  // A button that costs something has to be marked first. Quick presses don't count: the player hasn't seen the mark.
  answer->Get<Answer>()->MarksFirst = true;
  Selection::Clear();
  CHECK(pad(PadButton::A).empty());
  CHECK(Selection::ByKeys() == answer);
  for (int i = 0; i < 5; i++) CHECK(pad(PadButton::A).empty());
  Run(1);
  CHECK(press(Key::Enter) == "answer");

  // When a dialog closes, the selection is where it was before.
  press(Key::Down);
  const auto dialog = &AddBox<Image>(screen.Root, {1920, 1080}).Owner();
  auto& ok = AddBox<Image>(dialog, {200, 100}).Owner();
  ok.Add<Button>();
  press(Key::Down);
  CHECK(Selection::Object() == &ok);
  dialog->SetActive(false);
  CHECK(Selection::Object() == settings);

  // Without an answer Enter marks where keys begin, and the next one presses that.
  answer->SetActive(false);
  Selection::Clear();
  CHECK(press(Key::Enter).empty());
  CHECK(press(Key::Enter) == "settings");

  // A reward's button vanishes once it is pressed. The selection goes back to where it was, and quick further presses
  // do nothing there.
  dialog->SetActive(true);
  const auto other = add("other", {-600, 0}), reward = add("reward", {-600, 200});
  reward->Get<Button>()->Clicked += [&] { reward->SetActive(false); };
  for (const auto& button : {other, reward}) {
    button->SetParent(dialog);
    Selection::Mark(button);
  }
  CHECK(pad(PadButton::A) == "reward");
  CHECK(Selection::ByKeys() == other);
  for (int i = 0; i < 5; i++) CHECK(pad(PadButton::A).empty());
  dialog->SetActive(false);
  CHECK(Selection::Object() == settings);

  auto& fire = AddBox<Image>(screen.Root, {100, 100}, {-500, 0}).Owner();
  fire.Add<KeyFinger>().Keys = {Key::Space};
  CHECK(press(Key::Enter).empty());
}

TEST_CASE("who presses Enter or A again and again does not answer what the first press has opened") {
  TestScreen screen;
  auto& answer = AddBox<Button>(screen.Root, {200, 100});
  int pressed = 0;
  answer.Clicked += [&] { pressed++; };
  answer.Owner().Add<Image>();
  answer.Owner().Add<Answer>();
  for (const bool byKey : {true, false}) {
    CAPTURE(byKey);
    const auto press = [&] {
      const auto put = [&](bool down) { byKey ? Hold({Key::Enter}, down) : Input::FeedButton(PadButton::A, down); };
      put(true);
      Frame::Step();
      answer.Owner().SetActive(true);
      Run(0.1);
      put(false);
      Run(0.1);
      return std::exchange(pressed, 0);
    };
    answer.Owner().SetActive(false);
    for (int i = 0; i < 3; i++) CHECK(press() == 0);
    Run(0.1);
    CHECK(press() == 1);
    Run(1);
  }

  // Nor where the key is that of a button.
  auto& leave = AddBox<Button>(screen.Root, {200, 100}, {500, 0}).Owner();
  leave.Add<Image>();
  leave.Add<KeyFinger>().Keys = {Key::Enter};
  answer.Owner().SetActive(false);
  leave.Get<Button>()->Clicked += [&] {
    leave.SetActive(false);
    answer.Owner().SetActive(true);
  };
  for (int i = 0; i < 3; i++) {
    Hold({Key::Enter});
    Run(0.1);
    Hold({Key::Enter}, false);
    Run(0.1);
  }
  CHECK(!leave.Active());
  CHECK(pressed == 0);
}

TEST_CASE("a key clicks its control also while another one of it has been held since before") {
  TestScreen screen;
  auto& close = AddBox<ClickWitness>(screen.Root, {200, 100});
  close.Name = "close";
  close.Owner().Add<Image>();
  auto& keys = close.Owner().Add<KeyFinger>();
  keys.Keys = {Key::Back};
  keys.Buttons = {PadButton::B};
  close.Owner().SetActive(false);
  Input::FeedButton(PadButton::B, true);
  Run(0.1);
  close.Owner().SetActive(true);
  Hold({Key::Back});
  Run(0.1);
  Hold({Key::Back}, false);
  Run(0.1);
  CHECK(Witness::Read() == "close.press close.release close.click");
  Input::FeedButton(PadButton::B, false);
  Run(0.1);
}

TEST_CASE("a key that goes down once more while its finger is still down does nothing else") {
  TestScreen screen;
  AddBox<Image>(screen.Root, {200, 100}).Owner().Add<KeyFinger>().Keys = {Key::Back};
  for (int i = 0; i < 2; i++) {
    Hold({Key::Back});
    Hold({Key::Back}, false);
    Frame::Step();
    CHECK(!Input::KeyDown(Key::Back));
  }
  Run(0.1);
}

TEST_CASE("a second Escape while something closes does not close it when it opens again") {
  TestScreen screen;
  auto& bubble = AddBox<Image>(screen.Root, {200, 100}, {500, 0}).Owner();
  int closed = 0;
  bubble.Add<BackKey>().Close = [&] { closed++; };
  auto& button = AddBox<Button>(screen.Root, {200, 100});
  button.Owner().Add<Image>();
  button.Owner().Add<KeyFinger>().Keys = {Key::Space};
  button.Clicked += [&] { bubble.SetActive(!bubble.Active()); };
  for (const bool opens : {false, true}) {
    Hold({Key::Space});
    Run(0.1);
    Hold({Key::Space}, false);
    Hold({Key::Back}, !opens);
    Run(1);
    CHECK(bubble.Active() == opens);
  }
  CHECK(closed == 0);
}

TEST_CASE("steering moves the stick on the screen by a finger") {
  TestScreen screen;
  auto& stick = AddBox<Image>(screen.Root, {400, 400}, {-700, -300}).Owner();
  stick.Add<KeyStick>();
  Input::FeedLeftStick({1, 0});
  CHECK(Touches() == "0 Began 260,240");
  CHECK(Touches() == "0 Moved 430,240");

  auto& dialog = AddBox<Image>(screen.Root, {1920, 1080}).Owner();
  CHECK(Touches() == "0 Cancelled 430,240");
  CHECK(Touches().empty());
  dialog.SetActive(false);
  CHECK(Touches() == "0 Began 260,240");
  CHECK(Touches() == "0 Moved 430,240");
  Input::FeedLeftStick({0, 0});
  CHECK(Touches() == "0 Ended 430,240");
  CHECK(Touches().empty());

  Hold({Key::D});
  Run(0.5);
  Input::FeedLoss();  // of the window's keys: nobody will tell that they went up
  CHECK(Touches() == "0 Cancelled 430,240");
  CHECK(Touches().empty());
}

TEST_CASE("a key draws a swipe beside the interface, which drags and taps nothing") {
  TestScreen screen;
  AddBox<Image>(screen.Root, {300, 300});  // in the middle
  auto& swipe = screen.Root->Add<KeySwipe>();
  int others = 0;
  const Action<DragGesture&> onDrag = [&](DragGesture&) { others++; };
  Gestures::OnDrag += onDrag;

  const auto ways = [&] {
    std::vector<glm::vec2> way;
    for (int i = 0; i < 6; i++) {
      Frame::Step();
      if (!Input::Touches().empty()) way.push_back(Input::Touches()[0].Position);
    }
    return way;
  };
  Hold({Key::Q});
  auto way = ways();
  REQUIRE(way.size() == 5);  // down, three steps, up
  CHECK(way.back() - way.front() == glm::vec2(-360, 0));
  CHECK(glm::distance(way.front(), glm::vec2(960, 540)) < 250);
  CHECK(!Canvas::FirstHitAt(way.front()).Graphic);
  Hold({Key::Q}, false);

  Input::FeedRightStick({0.3f, -0.9f});
  way = ways();
  REQUIRE(way.size() == 5);
  CHECK(way.back() - way.front() == glm::vec2(0, -360));
  CHECK(ways().empty());  // until the stick has been back
  Input::FeedRightStick({0, 0});
  ways();
  Input::FeedRightStick({0.8f, 0});
  CHECK(ways().size() == 5);
  Input::FeedRightStick({0, 0});
  ways();
  swipe.SetEnabled(false);
  Input::FeedRightStick({0.8f, 0});
  ways();
  swipe.SetEnabled(true);
  CHECK(ways().empty());  // nor when it was pushed before
  Input::FeedRightStick({0, 0});

  AddBox<Image>(screen.Root, {1920, 1080});
  Hold({Key::E});
  CHECK(ways().empty());
  Hold({Key::E}, false);
  CHECK(others == 0);
  Gestures::OnDrag -= onDrag;
}
