/*
 * Gathers what devices, the wheel and played fingers report, and shows it to the game frame by
 * frame. The Feed methods queue events or keep the newest value, and `Read` turns them into
 * touches, keys and steering. Its order matters: `Pinch` comes before `ReadTouches`, so that the
 * fingers of the wheel show in the same frame, and `ReadKeys` comes before the steering and the
 * played fingers, which look at the keys. `touches` and `fingers` run in parallel and must change
 * together.
 */
#include "engine/input/Input.h"

#include "engine/input/PlayedFinger.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/ui/controls/Selection.h"

namespace {

struct TouchEvent {
  int64_t finger;
  TouchPhase phase;
  glm::vec2 position;
};
struct KeyEvent {
  Key key;
  Key label;
  bool down;
  std::string text;
};

/// Keys or buttons.
template <class T>
struct Pressed {
  std::set<T> held, wentDown;
  void Read(T one, bool down) {
    if (!down) {
      held.erase(one);
    } else if (one != T::None && held.insert(one).second) {
      wentDown.insert(one);
    }
  }
};

std::vector<TouchEvent> touchEvents;  // not shown yet
std::vector<KeyEvent> keyEvents;
std::vector<std::pair<PadButton, bool>> buttonEvents;
bool losesKeys = false, losesController = false;

std::vector<Touch> touches;
std::vector<int64_t> fingers;  // of the touches, in the same order
std::vector<KeyStroke> typed;
std::string composition, nextComposition;
Pressed<Key> keys;
Pressed<PadButton> buttons;
bool isLost = false;
glm::vec2 leftStick{0}, rightStick{0};
glm::vec2 keySteering{0};
std::optional<glm::vec3> sensor;
std::optional<glm::vec2> mouse;

/// The two fingers that the wheel plays.
struct {
  float notches = 0;  // not played yet
  bool down = false;
  glm::vec2 centre{0};
  float distance = 0;  // from the centre
  double since = 0;    // the last notch, in real time
} wheel;

bool playsWithController = false;

const bool inputJoined = (Frame::Join(Frame::Place::Input, &Input::Read), true);

// The sign tells where a finger comes from: the mouse is 0, fingers on a touch screen lie above
// it, played ones below.
constexpr int64_t kMouse = 0;           // as a finger
constexpr int64_t kWheel[] = {-1, -2};  // keys have the numbers below

int FreeId() {
  // The smallest number that no touch has: with 0 and 2 in use, it is 1. An ended touch keeps its
  // number until the next frame removes it.
  int id = 0;
  while (std::ranges::count(touches, id, &Touch::Id)) id++;
  return id;
}

}  // namespace

const std::vector<Touch>& Input::Touches() { return touches; }
std::optional<glm::vec2> Input::Mouse() { return mouse; }
// Hides the press from whoever asks later in this frame; the key still counts as held.
void Input::Take(Key key) { keys.wentDown.erase(key); }
void Input::Take(PadButton button) { buttons.wentDown.erase(button); }
bool Input::KeyDown(Key key) { return keys.wentDown.contains(key); }
bool Input::KeyHeld(Key key) { return keys.held.contains(key); }
bool Input::ButtonDown(PadButton button) { return buttons.wentDown.contains(button); }
bool Input::ButtonHeld(PadButton button) { return buttons.held.contains(button); }
bool Input::PlaysWithController() { return playsWithController; }
glm::vec2 Input::RightStick() { return rightStick; }
bool Input::Lost() { return isLost; }
const std::vector<KeyStroke>& Input::Typed() { return typed; }
const std::string& Input::Composition() { return composition; }

void Input::FeedTouch(int64_t finger, TouchPhase phase, glm::vec2 position) {
  touchEvents.push_back({finger, phase, position});
}
void Input::FeedWheel(float notches, glm::vec2 position) {
  wheel.notches += notches;
  // While the two fingers are down their centre stays, or the pinch would also drag.
  if (!wheel.down) wheel.centre = position;
}
void Input::FeedKey(Key key, bool down, Key label) {
  keyEvents.push_back({key, label == Key::None ? key : label, down, ""});
  playsWithController = false;
}
// Text shares the queue of the keys, so that letters and keys such as Backspace keep their order.
void Input::FeedText(std::string text) { keyEvents.push_back({Key::None, Key::None, true, std::move(text)}); }
void Input::FeedComposition(std::string text) { nextComposition = std::move(text); }
void Input::FeedButton(PadButton button, bool down) {
  buttonEvents.emplace_back(button, down);
  playsWithController |= down;
}
void Input::FeedLeftStick(glm::vec2 position) { leftStick = position; }
void Input::FeedRightStick(glm::vec2 position) { rightStick = position; }
void Input::FeedAcceleration(std::optional<glm::vec3> reading) { sensor = reading; }
void Input::FeedLoss() { losesKeys = true; }
void Input::FeedUnplugged() { losesController = true; }

void Input::Read() {
  ReadDevices();
  Pinch();
  ReadKeys();
  ReadSteering();
  PlayedFinger::PlayAll();
  ReadTouches();
}

void Input::ReadTouches() {
  // Touches that ended have been shown for a frame and go now. It runs backwards, so that erasing
  // one doesn't shift those still to be visited.
  for (size_t i = touches.size(); i-- > 0;) {
    if (Ends(touches[i].Phase)) {
      touches.erase(touches.begin() + i);
      fingers.erase(fingers.begin() + i);
    } else {
      touches[i].Phase = TouchPhase::Stationary;
      touches[i].Movement = {0, 0};
    }
  }

  // A frame shows one beginning or end of a finger; what it does afterwards waits for the next frame.
  std::vector<TouchEvent> later;
  // Fingers that have begun or ended in this frame. If a tap's Began and Ended arrive together,
  // the first shows now and the second in the next frame. All further events of that finger wait
  // as well, which keeps their order.
  std::set<int64_t> settled;
  for (const TouchEvent& event : std::exchange(touchEvents, {})) {
    if (settled.contains(event.finger)) {
      later.push_back(event);
      continue;
    }
    const auto known = std::ranges::find(fingers, event.finger);
    if (event.finger == kMouse) {
      // A mouse hidden by a touch stays hidden while its button is held, and comes back with its
      // first event after that.
      if (mouse || known == fingers.end()) mouse = event.position;
    } else if (event.finger > kMouse) {
      mouse.reset();
    }
    if (event.phase == TouchPhase::Began && known == fingers.end()) {
      const bool isWheel = std::ranges::count(kWheel, event.finger);
      touches.push_back({.Id = FreeId(),
                         .Phase = TouchPhase::Began,
                         .Position = event.position,
                         .Start = event.position,
                         .OfWheel = isWheel,
                         .OfKeys = event.finger < kMouse && !isWheel});
      fingers.push_back(event.finger);
      settled.insert(event.finger);
    } else if (known != fingers.end()) {
      Touch& touch = touches[known - fingers.begin()];
      // Several moves in one frame add up: from 10 to 15 and back to 12 is a movement of 2.
      touch.Movement += event.position - touch.Position;
      touch.Position = event.position;
      touch.Phase = Ends(event.phase) ? event.phase : TouchPhase::Moved;
      if (Ends(event.phase)) settled.insert(event.finger);
    }
  }
  touchEvents = std::move(later);
}

void Input::ReadKeys() {
  typed.clear();
  keys.wentDown.clear();
  buttons.wentDown.clear();
  composition = nextComposition;
  for (KeyEvent& event : std::exchange(keyEvents, {})) {
    keys.Read(event.key, event.down);
    if (!event.down) continue;
    // Events are applied in order, so Shift and then A within one frame already give an A with
    // Shift.
    typed.push_back(
        {event.label, std::move(event.text), KeyHeld(Key::Shift), KeyHeld(Key::Control), KeyHeld(Key::Alt)});
  }
  for (const auto& [button, down] : std::exchange(buttonEvents, {})) buttons.Read(button, down);
  const bool plays = !keys.wentDown.empty() || !buttons.wentDown.empty();
  // Playing by keys or buttons hides the mouse, unless its button is down.
  if (plays && !std::ranges::count(fingers, kMouse)) mouse.reset();

  // `losesKeys` is only read here, since the next line still has to test and clear it.
  isLost = std::exchange(losesController, false) || losesKeys;
  if (!std::exchange(losesKeys, false)) return;
  // Releases may go to another window now, and the keys would stay held. Presses of this frame
  // remain in `wentDown`.
  keys.held.clear();
  keySteering = {0, 0};
}

/// Steering by keys reaches 1 in a quarter of a second, and returns in a tenth.
static float Ease(float value, float target, float seconds) {
  constexpr float kOut = 1 / 0.25f, kBack = 1 / 0.1f;
  // Without a pull, or with one to the other side, the value first returns to 0, and only the time
  // left over moves it on. From 0.5 towards -1 in 0.1 seconds, half the time leads to 0 and the
  // rest to -0.2.
  if (value != 0 && value * target <= 0) {
    const float needed = std::abs(value) / kBack;
    if (seconds < needed) return value - std::copysign(seconds * kBack, value);
    value = 0;
    seconds -= needed;
  }
  return std::clamp(value + target * kOut * seconds, -1.f, 1.f);
}

void Input::ReadSteering() {
  // Arrows that choose on a page steer nothing: the plane may fly on below it.
  const auto pull = [](Key arrow, Key letter) {
    return KeyHeld(letter) || (KeyHeld(arrow) && !Selection::ByKeys()) ? 1.f : 0.f;
  };
  glm::vec2 target{0};
  // While text is typed the target is 0, so the steering eases back and doesn't jump.
  if (!Typing()) {
    target = {pull(Key::Right, Key::D) - pull(Key::Left, Key::A), pull(Key::Up, Key::W) - pull(Key::Down, Key::S)};
  }
  const float seconds = Clock::UnscaledFrame();
  keySteering = {Ease(keySteering.x, target.x, seconds), Ease(keySteering.y, target.y, seconds)};
}

glm::vec2 Input::Steering() {
  constexpr float kDeadZone = 0.15f;
  const float length = glm::length(leftStick);
  // Beyond the dead zone the length starts from 0 again, so nothing jumps at its edge: 0.15 gives
  // 0, 0.575 gives 0.5 and 1 gives 1.
  const glm::vec2 stick =
      length > kDeadZone ? leftStick / length * ((length - kDeadZone) / (1 - kDeadZone)) : glm::vec2(0);
  return glm::clamp(keySteering + stick, -1.f, 1.f);
}

// The pull of 1 g on a device that leans by 45 degrees. Without steering it is about (0, -0.71,
// -0.71); fully up leaves a lean of 15 degrees, (0, -0.97, -0.26), and fully right makes x 0.5.
static glm::vec3 Tilted(glm::vec2 steering) {
  constexpr float kLean = 45, kMost = 30;  // degrees
  const float right = glm::radians(steering.x * kMost), down = glm::radians(kLean - steering.y * kMost);
  return {std::sin(right), -std::cos(right) * std::cos(down), -std::cos(right) * std::sin(down)};
}
// A sensor's reading replaces keys and stick altogether, and is then the resting value, too.
glm::vec3 Input::Acceleration() { return sensor.value_or(Tilted(Steering())); }
glm::vec3 Input::RestingAcceleration() { return sensor.value_or(Tilted({0, 0})); }

void Input::Pinch() {
  constexpr float kDistance = 100, kLeast = 20;  // pixels
  constexpr float kNotch = 1.1f;
  constexpr double kPause = 0.15;  // seconds: then the fingers are lifted
  const auto feed = [&](TouchPhase phase) {
    for (const int64_t finger : kWheel) {
      FeedTouch(finger, phase, wheel.centre + glm::vec2(finger == kWheel[0] ? -wheel.distance : wheel.distance, 0));
    }
  };
  // `ScrollAt` may take the notches for itself, but only before a pinch has begun; after that they
  // all go to the pinch.
  if (wheel.notches != 0 && !wheel.down && ScrollAt && ScrollAt(wheel.centre, wheel.notches)) {
    wheel.notches = 0;
  } else if (wheel.notches != 0) {
    if (!std::exchange(wheel.down, true)) {
      wheel.distance = kDistance;
      feed(TouchPhase::Began);
    }
    // Each notch changes the distance by a tenth: three of them lead from 100 to about 133 pixels,
    // three back to about 75. The lower limit keeps the fingers from meeting.
    wheel.distance = std::max(kLeast, wheel.distance * std::pow(kNotch, std::exchange(wheel.notches, 0)));
    wheel.since = Clock::Real();
    // In the pinch's first frame `ReadTouches` shows only the beginning, and holds this move back
    // for the next one.
    feed(TouchPhase::Moved);
  } else if (wheel.down && Clock::Real() - wheel.since > kPause) {
    // Each notch starts the pause anew. The next one after it begins another pinch, from the first
    // distance again.
    wheel.down = false;
    feed(TouchPhase::Ended);
  }
}
