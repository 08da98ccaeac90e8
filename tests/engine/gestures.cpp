/*
 * Draws with fingers, frame by frame, and checks which drags, taps and swipes are recognised.
 * Drags and taps are told by the events of Gestures; swipes are told by a SwipeRecognizer to the
 * witness on the same object. A touch that is fed shows only in the next Frame::Step, so time and
 * movement are counted in frames. What was told gathers in a text, which next() returns and
 * empties.
 */
#include "tests/engine/gestures.h"

#include <doctest/doctest.h>

#include "engine/input/Gestures.h"
#include "engine/input/Input.h"
#include "engine/object/Frame.h"
#include "engine/ui/graphics/Image.h"
#include "tests/engine/ui/Screen.h"

void SwipeWitness::OnSwip(const Ref<SwipeGesture>& gesture) {
  // Switches the recogniser off in the middle of its own call, which it has to bear.
  if (Ends) Ends->SetEnabled(false);
  Seen += EnumName(gesture->Direction) + " " + Value(std::round(gesture->Velocity)).Text() + ";";
}

namespace {

constexpr int64_t kFinger = 5, kOther = 6;

/// A finger comes down, is at each place for a frame, and goes up at the last one.
void Draw(const std::vector<glm::vec2>& way, int64_t finger = kFinger) {
  // With a single place the finger is down for one frame and up in the next, which makes the
  // shortest tap.
  Input::FeedTouch(finger, TouchPhase::Began, way.front());
  Frame::Step(0.1);
  for (size_t i = 1; i < way.size(); i++) {
    Input::FeedTouch(finger, TouchPhase::Moved, way[i]);
    Frame::Step(0.1);
  }
  Input::FeedTouch(finger, TouchPhase::Ended, way.back());
  Frame::Step(0.1);
}

}  // namespace

TEST_CASE("a finger drags, taps or taps twice") {
  TestScreen screen;
  std::string seen;
  // The actions have names because the same ones must be taken off at the end. Left in place, they
  // would write into a text that is gone.
  const Action<DragGesture&> onDrag = [&](DragGesture& gesture) {
    seen += EnumName(gesture.Phase) + " " + Value(gesture.Movement.x).Text() + ";";
  };
  const Action<TapGesture&> onTap = [&](TapGesture&) { seen += "tap;"; };
  const Action<TapGesture&> onDoubleTap = [&](TapGesture&) { seen += "double tap;"; };
  Gestures::OnDrag += onDrag;
  Gestures::OnTap += onTap;
  Gestures::OnDoubleTap += onDoubleTap;
  const auto next = [&] { return std::exchange(seen, ""); };

  // The first 5 pixels are too few for a drag, which starts at 120 with the movement of that
  // frame, 120 - 105 = 15. The frame without movement is told as well.
  Draw({{100, 100}, {105, 100}, {120, 100}, {150, 100}, {150, 100}});
  CHECK(next() == "Started 15;Updated 30;Updated 0;Ended 0;");  // whoever lets a view run on knows that it rested
  Draw({{100, 100}, {105, 100}});
  CHECK(next() == "tap;");
  Draw({{110, 100}});
  CHECK(next() == "double tap;");
  Draw({{110, 100}});
  CHECK(next() == "tap;");  // a third one begins anew
  Draw({{500, 100}});
  CHECK(next() == "tap;");  // far from the last one
  // A second's pause, so that the next touch can't be half of a double tap.
  for (int i = 0; i < 10; i++) Frame::Step(0.1);
  Draw({{500, 100}, {500, 100}, {500, 100}, {500, 100}, {500, 100}, {500, 100}, {500, 100}});
  CHECK(next().empty());  // it rested too long
  // Down and up arrive together, but are shown in two frames, the second of them 0.8 s long. That
  // is longer than the rest above, yet it must stay a tap.
  Input::FeedTouch(kFinger, TouchPhase::Began, {500, 100});
  Input::FeedTouch(kFinger, TouchPhase::Ended, {500, 100});
  Frame::Step(0.1);
  Frame::Step(0.8);
  CHECK(next() == "tap;");  // only the frame was slow

  // What the wheel plays is none of this.
  Input::FeedWheel(3, {300, 300});
  // Enough frames for the two fingers that the wheel plays to move without being taken for a drag
  // or a tap.
  for (int i = 0; i < 5; i++) Frame::Step(0.1);
  CHECK(next().empty());

  Gestures::OnDrag -= onDrag;
  Gestures::OnTap -= onTap;
  Gestures::OnDoubleTap -= onDoubleTap;
}

TEST_CASE("a swipe is told when its finger goes up, whatever other fingers hold") {
  TestScreen screen;
  AddBox<Image>(screen.Root, {200, 200}, {-860, -440});  // a button in the corner
  const auto object = SceneObject::Create("recogniser");
  auto& recognizer = object->Add<SwipeRecognizer>();
  auto& witness = object->Add<SwipeWitness>();
  const auto next = [&] { return std::exchange(witness.Seen, ""); };

  // 300 pixels in the four frames after the touch, 0.4 s, give a velocity of 750.
  Draw({{500, 500}, {600, 510}, {700, 520}, {800, 500}});
  CHECK(next() == "Right 750;");  // the frame in which it goes up counts, too
  Draw({{500, 500}, {500, 400}, {450, 200}});
  CHECK(next().starts_with("Down "));
  Draw({{500, 500}, {520, 500}});
  CHECK(next().empty());  // too short
  // The same way takes 0.4 s and is now refused; the two places further down take 0.2 s and pass.
  recognizer.MaxDuration = 0.35f;
  Draw({{500, 500}, {600, 510}, {700, 520}, {800, 500}});
  CHECK(next().empty());  // too long for a swipe
  Draw({{500, 500}, {800, 500}});
  CHECK(!next().empty());
  recognizer.MaxDuration = 0;

  // Down, moved and up within two frames: a quick finger at a slow frame rate.
  Input::FeedTouch(kFinger, TouchPhase::Began, {500, 500});
  Frame::Step(0.1);
  Input::FeedTouch(kFinger, TouchPhase::Moved, {300, 500});
  Input::FeedTouch(kFinger, TouchPhase::Ended, {300, 500});
  Frame::Step(0.1);
  CHECK(next().starts_with("Left "));

  // Only a finger that comes down during the swipe, and on the free screen, spoils it. One that
  // was there before, or that presses something, doesn't count.
  struct {
    const char* what;
    glm::vec2 other;
    bool comesLater;
    bool swipes;
  } const cases[] = {
      {"a finger that lay there before", {900, 900}, false, true},
      {"a thumb that presses the button meanwhile", {60, 60}, true, true},
      {"a second finger on the free screen", {900, 900}, true, false},
  };
  for (const auto& test : cases) {
    INFO(test.what);
    if (!test.comesLater) {
      Input::FeedTouch(kOther, TouchPhase::Began, test.other);
      Frame::Step(0.1);
    }
    Input::FeedTouch(kFinger, TouchPhase::Began, {500, 500});
    Frame::Step(0.1);
    Input::FeedTouch(kFinger, TouchPhase::Moved, {700, 500});
    // Comes down in the frame in which the swipe makes its first movement.
    if (test.comesLater) Input::FeedTouch(kOther, TouchPhase::Began, test.other);
    for (float x : {800.f, 900.f}) {
      Frame::Step(0.1);
      Input::FeedTouch(kFinger, TouchPhase::Moved, {x, 500});
    }
    Input::FeedTouch(kFinger, TouchPhase::Ended, {900, 500});
    Frame::Step(0.1);
    // The swipe must be told while the other finger still lies there. That finger going up
    // afterwards must not tell another one.
    CHECK(!next().empty() == test.swipes);
    Input::FeedTouch(kOther, TouchPhase::Ended, test.other);
    Frame::Step(0.1);
    CHECK(next().empty());
  }
  // The first swipe is still told and switches the recogniser off; the second finds nobody.
  witness.Ends = &recognizer;
  Draw({{500, 500}, {600, 500}, {900, 500}});
  CHECK(!next().empty());
  Draw({{500, 500}, {600, 500}, {900, 500}});
  CHECK(next().empty());
}

TEST_CASE("each of eight directions reaches half-way to the next") {
  // The directions are 45 degrees apart, so the borders lie at 22.5 degrees on either side: 22 is
  // still Right, and 23 is UpperRight already. The negative angles check the same below the x
  // axis.
  const std::pair<float, SwipeDirection> cases[] = {
      {0, SwipeDirection::Right},        {22, SwipeDirection::Right},      {23, SwipeDirection::UpperRight},
      {90, SwipeDirection::Up},          {135, SwipeDirection::UpperLeft}, {180, SwipeDirection::Left},
      {-157, SwipeDirection::LowerLeft}, {-90, SwipeDirection::Down},      {-30, SwipeDirection::LowerRight},
      {-22, SwipeDirection::Right},
  };
  for (const auto& [angle, direction] : cases) {
    CAPTURE(angle);
    CHECK(DirectionOf({std::cos(glm::radians(angle)), std::sin(glm::radians(angle))}) == direction);
  }
}
