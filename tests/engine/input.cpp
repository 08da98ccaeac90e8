/*
 * Feeds touches, keys, the wheel and controllers and checks what Input shows in the frames that
 * follow. Some tests call the Feed methods; others push SDL events or attach virtual controllers,
 * so that the way from the system is covered as well. Nothing that is fed shows before the next
 * frame, which is why Step() runs one and returns its touches as text. What is held stays held
 * over the frames until it is let go.
 */
#include "engine/input/Input.h"

#include <SDL2/SDL.h>
#include <doctest/doctest.h>

#include "engine/object/Frame.h"
#include "engine/type/Type.h"

namespace {

/// One frame, and the touches that it shows: "0 Began 10,20".
std::string Step() {
  // Frames are short here, since the tests are about the order of events rather than their time.
  Frame::Step(0.02);
  std::string text;
  for (const Touch& touch : Input::Touches()) {
    text += (text.empty() ? "" : "; ") + std::to_string(touch.Id) + " " + EnumName(touch.Phase) + " " +
            Value(touch.Position.x).Text() + "," + Value(touch.Position.y).Text();
  }
  return text;
}

}  // namespace

TEST_CASE("every touch is shown from beginning to end, however short it is") {
  // A touch has one phase per frame, so the three events need three frames. If the last one simply
  // won, the first tap would be lost.
  Input::FeedTouch(0, TouchPhase::Began, {10, 20});
  Input::FeedTouch(0, TouchPhase::Ended, {10, 20});
  Input::FeedTouch(0, TouchPhase::Began, {50, 60});  // a double tap within one frame
  CHECK(Step() == "0 Began 10,20");
  CHECK(Step() == "0 Ended 10,20");
  CHECK(Step() == "0 Began 50,60");

  // The system's number is replaced by the lowest free one: finger 7 becomes 1, because 0 is in
  // use.
  Input::FeedTouch(7, TouchPhase::Began, {1, 1});
  Input::FeedTouch(0, TouchPhase::Moved, {51, 62});
  Input::FeedTouch(0, TouchPhase::Moved, {53, 60});
  CHECK(Step() == "0 Moved 53,60; 1 Began 1,1");
  // The two moves are joined into one frame, whose movement is their sum: from 50,60 to 53,60.
  CHECK(Input::Touches()[0].Movement == glm::vec2(3, 0));
  Input::FeedTouch(0, TouchPhase::Cancelled, {53, 60});
  // A move without a beginning makes no touch, while finger 7, of which nothing was heard, is
  // Stationary.
  Input::FeedTouch(9, TouchPhase::Moved, {0, 0});  // nobody saw it go down
  CHECK(Step() == "0 Cancelled 53,60; 1 Stationary 1,1");
  Input::FeedTouch(7, TouchPhase::Ended, {2, 1});
  // An ended touch is shown once more, at its last place, and is gone in the frame after.
  CHECK(Step() == "1 Ended 2,1");
  CHECK(Step().empty());
}

TEST_CASE("who plays with keys has no mouse in his way until it moves") {
  const auto press = [](Key key) {
    Input::FeedKey(key, true);
    Input::FeedKey(key, false);
    Step();
  };
  // Number 0 moves here without having come down. That makes no touch, but it shows that there is
  // a mouse.
  Input::FeedTouch(0, TouchPhase::Moved, {10, 20});
  Step();
  CHECK(Input::Mouse());
  press(Key::Space);
  CHECK(!Input::Mouse());
  Input::FeedTouch(0, TouchPhase::Began, {10, 20});
  Step();
  press(Key::Space);
  CHECK(Input::Mouse());  // it holds a button
  // The second frame removes the touch altogether, so that the next test starts with none.
  Input::FeedTouch(0, TouchPhase::Ended, {10, 20});
  Step();
  Step();
}

TEST_CASE("the wheel plays two fingers that pinch") {
  const auto distance = [] { return Input::Touches()[1].Position.x - Input::Touches()[0].Position.x; };
  // The fingers start 100 pixels to the left and right of the pointer. Each notch multiplies their
  // distance by 1.1: one makes 220 of 200, and two back make 220 / 1.21, which is 200 / 1.1.
  Input::FeedWheel(1, {300, 200});
  CHECK(Step() == "0 Began 200,200; 1 Began 400,200");
  Step();
  CHECK(distance() == doctest::Approx(220));
  Input::FeedWheel(-2, {300, 200});
  Step();
  CHECK(distance() == doctest::Approx(200 / 1.1));
  // With the wheel at rest the fingers go up in the eighth frame, and the ninth shows none.
  for (int i = 0; i < 8; i++) Step();
  CHECK(Input::Touches()[0].Phase == TouchPhase::Ended);
  CHECK(Step().empty());
}

TEST_CASE("a key is down for one frame, and held until it is up") {
  const auto press = [](Key key) {
    Input::FeedKey(key, true);
    Input::FeedKey(key, false);
  };
  // Pressed and released between two frames, the key must still be seen as down once, though it is
  // never held.
  press(Key::Back);
  Step();
  CHECK(Input::KeyDown(Key::Back));
  CHECK(!Input::KeyHeld(Key::Back));
  Step();
  CHECK(!Input::KeyDown(Key::Back));

  // Text and keys share one list in the order in which they came. Each key notes whether Shift was
  // held, so a text field can tell moving from selecting.
  Input::FeedText("好");
  Input::FeedKey(Key::Shift, true);
  Input::FeedKey(Key::Left, true);
  Step();
  REQUIRE(Input::Typed().size() == 3);
  CHECK(Input::Typed()[0].Text == "好");
  CHECK(Input::Typed()[2].Key == Key::Left);
  CHECK(Input::Typed()[2].Shift);
  // A repetition is typed again, which keeps a cursor moving, but for the game the key has gone
  // down only once.
  Input::FeedKey(Key::Left, true);  // it repeats itself
  Step();
  CHECK(Input::Typed().size() == 1);
  CHECK(!Input::KeyDown(Key::Left));
  CHECK(Input::KeyHeld(Key::Left));
  Input::FeedKey(Key::Shift, false);
  Input::FeedKey(Key::Left, false);
  Step();
  CHECK(!Input::KeyHeld(Key::Left));
}

TEST_CASE("the system's events arrive in pixels from the bottom left") {
  // SDL's dummy driver gives a window without a screen.
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
  REQUIRE(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
  SDL_Window* window = SDL_CreateWindow("test", 0, 0, 400, 300, 0);
  const Uint32 id = SDL_GetWindowID(window);
  Step();  // what the new window has to tell

  const auto push = [&](Uint32 type, const auto& fill) {
    // The event is zeroed first, so whatever a test doesn't fill in is 0, including the finger's
    // number.
    SDL_Event event{};
    event.type = type;
    fill(event);
    SDL_PushEvent(&event);
  };
  const auto button = [&](SDL_Event& event) {
    event.button.windowID = id;
    event.button.button = SDL_BUTTON_LEFT;
    // Taken from the type, so that the same function fills both the press and the release.
    event.button.state = event.type == SDL_MOUSEBUTTONDOWN ? SDL_PRESSED : SDL_RELEASED;
    event.button.x = 100;
    event.button.y = 75;
  };
  push(SDL_MOUSEBUTTONDOWN, button);
  push(SDL_FINGERDOWN, [&](SDL_Event& event) {
    event.tfinger.windowID = id;
    event.tfinger.x = 0.5f;
    event.tfinger.y = 1;
  });
  // SDL also reports a finger as a mouse, marked by this number. If that weren't ignored, a third
  // touch would appear.
  push(SDL_MOUSEBUTTONDOWN, [&](SDL_Event& event) {  // the same finger once more
    button(event);
    event.button.which = SDL_TOUCH_MOUSEID;
  });
  push(SDL_KEYDOWN, [](SDL_Event& event) {
    event.key.keysym.sym = SDLK_ESCAPE;
    event.key.state = SDL_PRESSED;
  });
  push(SDL_KEYDOWN, [](SDL_Event& event) {
    event.key.keysym.sym = SDLK_c;
    event.key.state = SDL_PRESSED;
  });
  CHECK(!SDL_IsTextInputActive());  // nobody writes: keys are the game's
  push(SDL_TEXTINPUT, [](SDL_Event& event) { std::strcpy(event.text.text, "c"); });
  const std::string composed = "zhe shi yi ge hen chang de ju zi";
  // This event owns its text, so it needs a copy of its own from SDL's heap. The 32 letters and
  // spaces leave no room for the closing zero in the 32 bytes of the plain editing event.
  push(SDL_TEXTEDITING_EXT, [&](SDL_Event& event) { event.editExt.text = SDL_strdup(composed.c_str()); });
  // SDL counts from the top: 300 - 75 = 225 for the mouse. The finger comes in shares of the
  // window: half of 400 is 200, and 1 is the bottom edge, 0.
  CHECK(Step() == "0 Began 100,225; 1 Began 200,0");
  CHECK(Input::KeyDown(Key::Back));
  CHECK(Input::KeyDown(Key::C));
  CHECK(Input::Typed().back().Text == "c");
  CHECK(Input::Composition() == composed);
  Input::StopTyping();
  push(SDL_MOUSEBUTTONUP, button);
  push(SDL_FINGERUP, [&](SDL_Event& event) { event.tfinger.windowID = id; });
  // The finger's release carries no place, so it ends at SDL's 0,0, the upper left corner.
  CHECK(Step() == "0 Ended 100,225; 1 Ended 0,300");

  SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

TEST_CASE("a controller may come and go at any time") {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
  // Without this SDL drops a controller's events while no window has the focus.
  SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");
  REQUIRE(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
  Step();
  const int index = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                              SDL_CONTROLLER_BUTTON_MAX, 0);
  REQUIRE(index >= 0);
  Step();
  // The test needs a handle of its own to set the virtual buttons and axes.
  SDL_Joystick* const stick = SDL_JoystickOpen(index);
  SDL_JoystickSetVirtualButton(stick, SDL_CONTROLLER_BUTTON_X, 1);
  SDL_JoystickSetVirtualAxis(stick, SDL_CONTROLLER_AXIS_LEFTY, -32768);
  SDL_JoystickSetVirtualAxis(stick, SDL_CONTROLLER_AXIS_TRIGGERRIGHT, 32767);
  Step();
  Step();
  CHECK(Input::ButtonHeld(PadButton::X));
  CHECK(Input::ButtonHeld(PadButton::RightTrigger));
  CHECK(!Input::ButtonHeld(PadButton::LeftTrigger));
  // SDL's axis is negative upwards, whereas Steering is positive there. The trigger is an axis,
  // too, but is read as a button.
  CHECK(Input::Steering() == glm::vec2(0, 1));

  // One that falls asleep takes neither a key nor another controller's buttons away.
  const int idle = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                             SDL_CONTROLLER_BUTTON_MAX, 0);
  Input::FeedKey(Key::Space, true);
  Step();
  // The second controller has been known for a frame before it goes, so that it really is lost and
  // not just overlooked.
  SDL_JoystickDetachVirtual(idle);
  Step();
  CHECK(Input::Lost());
  CHECK(Input::ButtonHeld(PadButton::X));

  SDL_JoystickDetachVirtual(index);
  SDL_JoystickClose(stick);
  Step();
  Step();
  // No release was sent for the button or the stick; the loss of the controller alone must let
  // them go. The key doesn't belong to it and stays held.
  CHECK(!Input::ButtonHeld(PadButton::X));
  CHECK(Input::Steering() == glm::vec2(0, 0));
  CHECK(Input::KeyHeld(Key::Space));
  Input::FeedKey(Key::Space, false);
  Step();
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
