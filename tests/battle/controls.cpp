/*
 * Checks the ways a player steers and gives orders: swipes, the on-screen stick, keys, turning the
 * view, tilting the device and the missile button. Most tests feed raw touches or sensor values
 * into the shared `Input`, step frames so that the controls see them, and compare what comes out.
 * The last test skips recognition and hands finished gestures to the controller of a rigged plane.
 * Input, profile, clock and replaced methods outlive a test, so each one lifts its fingers and
 * restores what it changed.
 */
#include <doctest/doctest.h>

#include "battle/flow/BattleContext.h"
#include "battle/presentation/camera/OrbitControl.h"
#include "battle/units/flight/controls/FightOperateController.h"
#include "battle/units/flight/controls/GestureEvents.h"
#include "battle/units/flight/controls/PresentSwipeRecognizer.h"
#include "battle/units/flight/controls/TouchJoyStick.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/input/Gestures.h"
#include "engine/input/Input.h"
#include "engine/input/KeyStick.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/type/Type.h"
#include "engine/ui/graphics/Image.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/battle/FlightRig.h"
#include "tests/engine/ui/Screen.h"

namespace {

constexpr int64_t kFinger = 5;

// Steps one frame per touch event, so each is seen by itself. Call `Input::FeedTouch` directly for
// touches that should share a frame.
void Put(TouchPhase phase, glm::vec2 place, int64_t finger = kFinger) {
  Input::FeedTouch(finger, phase, place);
  Frame::Step();
}

}  // namespace

TEST_CASE("swipes count while the finger is still down, if they are long and straight") {
  TestScreen screen;
  const auto object = SceneObject::Create("GestureRecognizer");
  object->Add<PresentSwipeRecognizer>().MaxDistance = 3;  // centimetres: 113 pixels
  object->Add<GestureEvents>();
  std::string seen;
  const Action<const Ref<PresentSwipeGesture>&> listener = [&](const Ref<PresentSwipeGesture>& gesture) {
    // The "!" marks a swipe reported while the finger was still down. The closing space keeps
    // reports apart, so a swipe that fired twice would show up as two entries.
    seen +=
        EnumName(gesture->Direction) + "/" + EnumName(gesture->SubHorizDirection) + (gesture->HoldOn ? "!" : "") + " ";
    CHECK(gesture->InitPosition == glm::vec2(500, 500));
  };
  GestureEvents::OnPresentSwipeEvt += listener;

  const struct {
    const char* what;
    std::vector<glm::vec2> way;  // from the start
    const char* seen;
  } cases[] = {
      {"fires once, however far it goes", {{40, 0}, {80, 0}, {120, 0}, {160, 0}, {300, 0}, {500, 0}}, "Right/Right! "},
      {"short, but lifted", {{0, -20}, {0, -40}}, "Down/Right "},
      {"too short", {{5, 0}, {10, 0}}, ""},
      {"aslant", {{-40, 40}, {-80, 80}, {-120, 120}}, "UpperLeft/Left! "},
      {"bent", {{20, 0}, {40, 0}, {55, 0}, {60, 10}, {65, 25}, {70, 45}, {70, 60}}, ""},
  };
  for (const auto& test : cases) {
    INFO(test.what);
    Put(TouchPhase::Began, {500, 500});
    for (const glm::vec2 place : test.way) Put(TouchPhase::Moved, glm::vec2(500, 500) + place);
    // Lifts at the last point of the way, so that the release adds no movement of its own.
    Put(TouchPhase::Ended, glm::vec2(500, 500) + test.way.back());
    CHECK(std::exchange(seen, "") == test.seen);
  }
  GestureEvents::OnPresentSwipeEvt -= listener;
}

TEST_CASE("a finger that comes down on the stick steers with it, and so do keys") {
  TestScreen screen;
  auto& stick = AddBox<Image>(screen.Root, {384, 384}, {-700, -300}).Owner();
  auto& joystick = stick.Add<TouchJoyStick>();
  joystick.Front = &AddBox(&stick, {100, 100}).Owner();
  // The stick's centre lies 700 left of and 300 below the middle of a 1920 by 1080 screen: 960 -
  // 700 = 260 and 540 - 300 = 240.
  const glm::vec2 middle(260, 240);
  CHECK(joystick.RestrictRect().Center() == middle);

  Put(TouchPhase::Began, middle + glm::vec2(85, 0));
  CHECK(joystick.Output == glm::vec2(0.5f, 0));
  Put(TouchPhase::Moved, middle + glm::vec2(400, -400));
  // Each axis is limited by itself, so a far diagonal gives full deflection on both, whereas the
  // knob is kept within a circle of 150 around its rest.
  CHECK(joystick.Output == glm::vec2(1, -1));
  CHECK(glm::length(joystick.Front->LocalPosition()) == doctest::Approx(150));
  Put(TouchPhase::Cancelled, middle);
  CHECK(joystick.Output == glm::vec2(0));
  Put(TouchPhase::Began, middle + glm::vec2(300, 0));
  Put(TouchPhase::Moved, middle);
  CHECK(joystick.Output == glm::vec2(0));  // it came down elsewhere
  Put(TouchPhase::Ended, middle);
  // A page over the whole screen, added after the stick, takes the touch that would have reached
  // it.
  auto& page = AddBox<Image>(screen.Root, {1920, 1080}).Owner();
  Put(TouchPhase::Began, middle + glm::vec2(85, 0));
  CHECK(joystick.Output == glm::vec2(0));  // it touches the page
  Put(TouchPhase::Ended, middle);
  page.SetActive(false);

  // Two thumbs that come down together; one that stays on the stick over a fall; one that goes up in a pause.
  constexpr int64_t kOther = 6;
  // Fed without a step of its own, so that both thumbs come down in the same frame.
  Input::FeedTouch(kOther, TouchPhase::Began, {1500, 200});
  Put(TouchPhase::Began, middle + glm::vec2(85, 0));
  CHECK(joystick.Output == glm::vec2(0.5f, 0));
  Put(TouchPhase::Moved, middle + glm::vec2(300, 0));
  // Hiding the stick lets go of the steering at once. The finger is still down 300 to the right,
  // so one frame after the stick returns it steers fully again.
  stick.SetActive(false);
  CHECK(joystick.Output == glm::vec2(0));
  stick.SetActive(true);
  Frame::Step();
  CHECK(joystick.Output == glm::vec2(1, 0));
  Tarn::TimeEx::PauseTime();
  // The finger leaves while time is paused; the stick must notice after the pause and not stay
  // deflected.
  Put(TouchPhase::Ended, middle);
  Tarn::TimeEx::ResumeTime();
  Frame::Step();
  CHECK(joystick.Output == glm::vec2(0));
  Put(TouchPhase::Ended, {1500, 200}, kOther);
  // Turning the wheel over the stick must not count as a finger on it.
  Input::FeedWheel(1, middle);
  Frame::Step();
  CHECK(joystick.Output == glm::vec2(0));
  for (int i = 0; i < 20; i++) Frame::Step();

  screen.Resize(960, 540);
  // Half the screen size halves the centre too, to (130, 120).
  CHECK(joystick.RestrictRect().Center() == middle / 2.f);
  stick.Add<KeyStick>();
  Input::FeedLeftStick({0, 1});
  for (int i = 0; i < 2; i++) Frame::Step();
  CHECK(joystick.Output == glm::vec2(0, 1));

  // The plane flies by it as soon as the player has chosen it.
  const auto profile = ProfileMgr::LocalUserProfile();
  InputSystemTR input;
  profile->IsControlPad = true;
  input.DoUpdate();
  // Stick up arrives as (0, 1) and becomes -1 on the first axis, which is pitch. The player's
  // revert setting flips that sign.
  CHECK(input.GetInput() == glm::vec2(-1, 0));  // the nose goes up
  profile->IsRevertY = true;
  input.DoUpdate();
  CHECK(input.GetInput() == glm::vec2(1, 0));
  // The profile is shared, so the settings go back to off for later tests.
  profile->IsRevertY = profile->IsControlPad = false;
  Input::FeedLeftStick({0, 0});
  Frame::Step();
}

TEST_CASE("the view follows the finger that turns it while others fire") {
  TestScreen screen;
  AddBox<Image>(screen.Root, {200, 200}, {600, 0});
  OrbitControl orbit;
  glm::vec3 angles{0};
  const Action<DragGesture&> listener = [&](DragGesture& drag) { orbit.Drag(drag, angles, {1, 1}); };
  Gestures::OnDrag += listener;
  const glm::vec2 free(400, 540), button(1560, 540), aside(192, 0);  // a tenth of the screen
  constexpr int64_t kOther = kFinger + 1;

  Put(TouchPhase::Began, free);
  Put(TouchPhase::Moved, free + aside);
  Put(TouchPhase::Began, button, kOther);
  Put(TouchPhase::Moved, button + glm::vec2(0, 50), kOther);
  Put(TouchPhase::Moved, free + 2.f * aside);
  Put(TouchPhase::Ended, button, kOther);
  Put(TouchPhase::Moved, free + 3.f * aside);
  // The free finger covers three steps of 192 pixels, three tenths of the width, at 24 degrees
  // each. The other finger's 50 pixels upwards would show in the first angle, and its lifting must
  // not end the drag.
  CHECK(angles == glm::vec3(0, 72, 0));
  Put(TouchPhase::Ended, free);
  Gestures::OnDrag -= listener;
}

TEST_CASE("tilting steers from how the device was held") {
  InputAcceleration tilt;
  // Gives gravity as a vector of length one in the device's axes. Without tilt it is (0, -1, 0),
  // the device upright; a lean of 90 would make it (0, 0, -1), the device flat on its back.
  const auto hold = [](float right, float lean) {
    const float r = glm::radians(right), l = glm::radians(lean);
    Input::FeedAcceleration(glm::vec3(std::sin(r), -std::cos(r) * std::cos(l), -std::cos(r) * std::sin(l)));
  };
  const auto steer = [&](int frames) {
    for (int i = 0; i < frames; i++) {
      Frame::Step();
      tilt.DoUpdate();
    }
    return tilt.currentAcceleration;
  };
  hold(0, 70);  // lying back
  // From here on a lean of 70 degrees means no steering.
  tilt.SetNeutralVector();
  CHECK(glm::length(steer(60)) < 0.01f);
  hold(10, 70);
  // The first frame covers a sixth of the way to the new value; 60 frames are enough to arrive.
  CHECK(steer(1).y == doctest::Approx(std::sin(glm::radians(10.f)) / 0.4369127f / 6).epsilon(0.01));  // smoothed
  CHECK(steer(60).y == doctest::Approx(std::sin(glm::radians(10.f)) / 0.4369127f).epsilon(0.01));
  hold(0, 130);
  CHECK(steer(60).x == 1);  // nose down, no farther than all the way
  Input::FeedAcceleration({});
}

TEST_CASE("a swipe starts the manoeuvre of its direction, if the plane may and has the energy") {
  FlightRig rig;
  rig.Plane->Add<PlayerPlaneAction>();
  BattleContext::Player = rig.Plane;
  const auto controls = FightOperateController::Inst();
  REQUIRE(controls);
  controls->SetPlayer(rig.Plane);
  // Static, because the replacement below captures nothing and still has to see the current value.
  static bool hasEnergy;
  for (const auto* method : {"EnoughEnergyToClimbout", "EnoughEnergyToBackRoll", "EnoughEnergyToHoriRoll"}) {
    // Replaces the method for the whole type, not just this plane, so the end of the test must
    // undo it.
    Replace(*FindMethod(TypeOf<PlayerPlaneAction>(), nullptr, method).Member,
            [](void*, std::span<Value>, Value& result) {
              result = hasEnergy;
              return true;
            });
  }
  const auto swipe = [&](SwipeDirection direction) {
    const auto gesture = New<PresentSwipeGesture>();
    gesture->Direction = direction;
    controls->FingerSwipe(gesture);
    // The type is read only while a manoeuvre is running; otherwise the answer is `None`.
    const AerobaticType type = rig.Control->isAerobatic ? rig.Control->aerobaticType : AerobaticType::None;
    return type;
  };

  const std::pair<SwipeDirection, AerobaticType> cases[] = {{SwipeDirection::Up, AerobaticType::Climbout},
                                                            {SwipeDirection::Down, AerobaticType::FlipFlop},
                                                            {SwipeDirection::LowerLeft, AerobaticType::RollLeft},
                                                            {SwipeDirection::UpperRight, AerobaticType::RollRight}};
  for (const auto& [direction, manoeuvre] : cases) {
    CAPTURE(static_cast<int>(direction));
    // Ends the manoeuvre of the previous case, which would otherwise block this one.
    rig.Control->ResetAfterDestoryUnit();
    hasEnergy = false;
    CHECK(swipe(direction) == AerobaticType::None);
    hasEnergy = true;
    // Energy alone is not enough: while time runs slowed, the swipe is refused.
    Clock::Scale = 0.5f;
    CHECK(swipe(direction) == AerobaticType::None);
    Clock::Scale = 1;
    CHECK(swipe(direction) == manoeuvre);
    // A swipe during a manoeuvre is ignored, so the running one keeps its type.
    CHECK(swipe(SwipeDirection::Up) == manoeuvre);  // one after the other
  }

  // Missiles leave one frame after their button, and none in a pause.
  int launched = 0;
  const Action<> listener = [&] { launched++; };
  Messenger::AddListener("MissileFire1", listener);
  controls->LaunchMissile();
  CHECK(launched == 0);
  for (int i = 0; i < 2; i++) Frame::Step();
  CHECK(launched == 1);
  Tarn::TimeEx::PauseTime();
  // A launch asked for in a pause is dropped, not put off: after time resumes the count is still
  // 1.
  controls->LaunchMissile();
  Tarn::TimeEx::ResumeTime();
  for (int i = 0; i < 2; i++) Frame::Step();
  CHECK(launched == 1);
  // The listener refers to a local counter, so it has to go before the test returns.
  Messenger::RemoveListener("MissileFire1", listener);
  for (const auto* method : {"EnoughEnergyToClimbout", "EnoughEnergyToBackRoll", "EnoughEnergyToHoriRoll"}) {
    Replace(*FindMethod(TypeOf<PlayerPlaneAction>(), nullptr, method).Member, {});
  }
  // The rig destroys its plane on leaving, so the shared context must not keep pointing to it.
  BattleContext::Player = nullptr;
}
