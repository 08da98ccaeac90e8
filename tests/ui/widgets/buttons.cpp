/*
 * Feeds fingers and keys into the input and checks how buttons, toggles and dropdowns answer. Each
 * touch is followed by a frame, because widgets see it only when the frame is stepped. The scale
 * of a button and a counter of clicks show what came of it.
 */
#include <doctest/doctest.h>

#include "engine/input/KeyFinger.h"
#include "engine/object/Frame.h"
#include "engine/ui/graphics/Image.h"
#include "tests/engine/ui/Screen.h"
#include "ui/widgets/buttons/CustomButton.h"
#include "ui/widgets/buttons/CustomToggle.h"

// Places are given from the middle of a 1920 by 1080 screen, where the tested buttons lie.
static void Touch(TouchPhase phase, glm::vec2 place, double seconds = 0.02, int finger = 5) {
  Input::FeedTouch(finger, phase, glm::vec2(960, 540) + place);
  Frame::Step(seconds);
}

TEST_CASE("a button shrinks below the finger, swings back, and clicks unless it was held for long") {
  TestScreen screen;
  auto& button = AddBox<Image>(screen.Root, {200, 100}).Owner().Add<CustomButton>();
  int clicks = 0;
  button.Clicked += [&] { clicks++; };
  const auto scale = [&] { return button.Owner().LocalScale().x; };

  const glm::vec2 edge(99, 49);  // shrunk, it no longer reaches so far
  // Half of the button is 100 by 50, and at 0.96 just 96 by 48. The point (99, 49) then lies
  // outside, and the release must still click.
  Touch(TouchPhase::Began, edge);
  for (int i = 0; i < 10; i++) Frame::Step(0.02);
  CHECK(scale() == doctest::Approx(0.96));
  Touch(TouchPhase::Ended, edge);
  float largest = 0;
  // Short frames are needed to catch the peak of the swing, about 1.08, before the scale returns
  // to exactly 1.
  for (int i = 0; i < 20; i++) {
    Frame::Step(0.01);
    largest = std::max(largest, scale());
  }
  CHECK(largest == doctest::Approx(1.08).epsilon(0.01));
  CHECK(scale() == 1);
  CHECK(clicks == 1);

  Touch(TouchPhase::Began, {});
  Frame::Step(1);
  Touch(TouchPhase::Ended, {});
  CHECK(clicks == 1);
  Touch(TouchPhase::Began, {});
  Touch(TouchPhase::Ended, {}, 2);
  CHECK(clicks == 2);  // only the frame was long

  // A key can't rest on the wrong button.
  button.Owner().Add<KeyFinger>().Keys = {Key::Back};
  Input::FeedKey(Key::Back, true);
  for (int i = 0; i < 3; i++) Frame::Step(1);
  Input::FeedKey(Key::Back, false);
  Frame::Step();
  // Reads the click of the key and sets the counter back to 2, so that the next tap again has to
  // make it 3.
  CHECK(std::exchange(clicks, 2) == 3);

  // One that is switched off below the finger lets go, and takes the next tap.
  Touch(TouchPhase::Began, {});
  button.Interactable = false;
  Touch(TouchPhase::Ended, {});
  button.Interactable = true;
  Touch(TouchPhase::Began, {});
  Touch(TouchPhase::Ended, {});
  CHECK(clicks == 3);
}

TEST_CASE("a button in a list shrinks only if the finger rests") {
  TestScreen screen;
  auto& button = AddBox<Image>(screen.Root, {400, 100}).Owner().Add<CustomButton>();
  // Delays the shrinking, so that a finger that only scrolls the list doesn't make its buttons
  // twitch.
  button.clickDetermine = true;
  const auto scale = [&] { return button.Owner().LocalScale().x; };
  const auto wait = [] {
    for (int i = 0; i < 10; i++) Frame::Step(0.02);
  };

  Touch(TouchPhase::Began, {});
  Frame::Step(0.02);
  CHECK(scale() == 1);
  wait();
  CHECK(scale() == doctest::Approx(0.98));
  Touch(TouchPhase::Ended, {});
  wait();

  Touch(TouchPhase::Began, {});
  // Moving by 20 before the delay is over counts as scrolling, and the button keeps its size.
  Touch(TouchPhase::Moved, {0, 20});
  wait();
  CHECK(scale() == 1);
  Touch(TouchPhase::Ended, {0, 20});
}

TEST_CASE("toggles and dropdowns ask before they change; one of a radio group is on") {
  TestScreen screen;
  const auto row = SceneObject::Create("row", screen.Root);
  std::vector<Ref<AdvancedToggle>> toggles;
  row->SetActive(false);
  for (int i = 0; i < 3; i++) toggles.push_back(&SceneObject::Create("toggle", row)->Add<AdvancedToggle>());
  // The group comes after its toggles and the row is switched on last, so it finds all three and
  // turns the first one on.
  auto& radio = row->Add<UIExtend::RadioButton>();
  row->SetActive(true);
  CHECK(radio.ActiveIndex() == 0);

  bool allowed = false;
  toggles[2]->OnClick = [&] { return allowed; };
  PointerEvent finger;
  toggles[2]->Click(finger);
  CHECK(radio.ActiveIndex() == 0);
  allowed = true;
  toggles[2]->Click(finger);
  CHECK(radio.ActiveIndex() == 2);
  // There is no toggle 5; asking for it must do no harm to the next valid choice.
  radio.SetActiveIndex(5);
  radio.SetActiveIndex(1);
  CHECK(radio.ActiveIndex() == 1);

  auto& dropdown = SceneObject::Create("choice", screen.Root)->Add<UIExtend::AdvancedDropdown>();
  bool asked = false;
  dropdown.OnClick = [&] {
    asked = true;
    return false;
  };
  dropdown.Click(finger);
  CHECK(asked);
  CHECK(!dropdown.IsOpen());
}
