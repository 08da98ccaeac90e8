#include "engine/input/Input.h"

#include "engine/object/Clock.h"
#include "engine/object/Frame.h"

namespace {

struct TouchEvent {
  int64_t finger;
  TouchPhase phase;
  glm::vec2 position;
};
struct KeyEvent {
  Key key;
  bool down;
  std::string text;
};

std::vector<TouchEvent> touchEvents;  // not shown yet
std::vector<KeyEvent> keyEvents;

std::vector<Touch> touches;
std::vector<int64_t> fingers;  // of the touches, in the same order
std::vector<KeyStroke> typed;
std::string composition, nextComposition;
std::set<Key> held, wentDown;
std::optional<glm::vec2> mouse;

/// The two fingers that the wheel plays.
struct {
  float notches = 0;  // not played yet
  bool down = false;
  glm::vec2 centre{0};
  float distance = 0;  // from the centre
  double since = 0;    // the last notch, in real time
} wheel;

const bool joined = (Frame::Join(Frame::Place::Input, &Input::Read), true);

constexpr int64_t kMouse = 0;  // as a finger; the wheel's are below

bool Ends(TouchPhase phase) { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }

int FreeId() {
  int id = 0;
  while (std::ranges::count(touches, id, &Touch::Id)) id++;
  return id;
}

}  // namespace

const std::vector<Touch>& Input::Touches() { return touches; }
std::optional<glm::vec2> Input::Mouse() { return mouse; }
void Input::Take(Key key) { wentDown.erase(key); }
bool Input::KeyDown(Key key) { return wentDown.contains(key); }
bool Input::KeyHeld(Key key) { return held.contains(key); }
const std::vector<KeyStroke>& Input::Typed() { return typed; }
const std::string& Input::Composition() { return composition; }

void Input::FeedTouch(int64_t finger, TouchPhase phase, glm::vec2 position) {
  touchEvents.push_back({finger, phase, position});
}
void Input::FeedWheel(float notches, glm::vec2 position) {
  wheel.notches += notches;
  if (!wheel.down) wheel.centre = position;
}
void Input::FeedKey(Key key, bool down) { keyEvents.push_back({key, down, ""}); }
void Input::FeedText(std::string text) { keyEvents.push_back({Key::None, true, std::move(text)}); }
void Input::FeedComposition(std::string text) { nextComposition = std::move(text); }

void Input::Read() {
  ReadDevices();
  Pinch();
  ReadTouches();
  ReadKeys();
}

void Input::ReadTouches() {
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
  std::set<int64_t> settled;
  for (const TouchEvent& event : std::exchange(touchEvents, {})) {
    if (settled.contains(event.finger)) {
      later.push_back(event);
      continue;
    }
    const auto known = std::ranges::find(fingers, event.finger);
    if (event.finger == kMouse) {
      if (mouse || known == fingers.end()) mouse = event.position;
    } else if (event.finger > kMouse) {
      mouse.reset();
    }
    if (event.phase == TouchPhase::Began && known == fingers.end()) {
      touches.push_back({FreeId(), TouchPhase::Began, event.position, {}, event.finger < kMouse});
      fingers.push_back(event.finger);
      settled.insert(event.finger);
    } else if (known != fingers.end()) {
      Touch& touch = touches[known - fingers.begin()];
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
  wentDown.clear();
  composition = nextComposition;
  for (KeyEvent& event : std::exchange(keyEvents, {})) {
    if (!event.down) {
      held.erase(event.key);
      continue;
    }
    if (event.key != Key::None && held.insert(event.key).second) wentDown.insert(event.key);
    typed.push_back({event.key, std::move(event.text), KeyHeld(Key::Shift), KeyHeld(Key::Control), KeyHeld(Key::Alt)});
  }
}

void Input::Pinch() {
  constexpr int64_t kFingers[] = {-1, -2};
  constexpr float kDistance = 100, kLeast = 20;  // pixels
  constexpr float kNotch = 1.1f;
  constexpr double kPause = 0.15;  // seconds: then the fingers are lifted
  const auto feed = [&](TouchPhase phase) {
    for (const int64_t finger : kFingers) {
      FeedTouch(finger, phase, wheel.centre + glm::vec2(finger == kFingers[0] ? -wheel.distance : wheel.distance, 0));
    }
  };
  if (wheel.notches != 0 && !wheel.down && ScrollAt && ScrollAt(wheel.centre, wheel.notches)) {
    wheel.notches = 0;
  } else if (wheel.notches != 0) {
    if (!std::exchange(wheel.down, true)) {
      wheel.distance = kDistance;
      feed(TouchPhase::Began);
    }
    wheel.distance = std::max(kLeast, wheel.distance * std::pow(kNotch, std::exchange(wheel.notches, 0)));
    wheel.since = Clock::Real();
    feed(TouchPhase::Moved);
  } else if (wheel.down && Clock::Real() - wheel.since > kPause) {
    wheel.down = false;
    feed(TouchPhase::Ended);
  }
}
