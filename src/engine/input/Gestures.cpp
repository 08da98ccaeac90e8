/*
 * Turns the touches of each frame into drags and taps of single fingers. `Update` follows each
 * touch that neither the wheel nor keys play, and then lets the recognisers look at the same
 * touches. A finger that gets `Pointers::DragDistance` away from its start drags until it ends,
 * even if it comes back; one that never does may be a tap. State lasts between frames in
 * `ownFingers` and `lastTap`.
 */
#include "engine/input/Gestures.h"

#include "engine/input/GestureRecognizer.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/ui/controls/Pointers.h"
#include "engine/ui/graphics/Canvas.h"

namespace {

struct Finger {
  glm::vec2 start{0};
  double since = 0;  // in real time
  double held = 0;   // up to the last frame: a slow frame makes no tap longer
  bool isDragging = false;
  bool isEndOfTap = false;  // see `Pointers`
};
std::map<int, Finger> ownFingers;

struct {
  glm::vec2 position{0};
  double at = -1;
} lastTap;

constexpr double kTap = 0.5, kBetweenTaps = 0.4;  // seconds at most

void Drag(const Touch& touch, const Finger& finger, GesturePhase phase) {
  DragGesture gesture{phase, finger.start, touch.Position, touch.Movement, touch.Id};
  Gestures::OnDrag(gesture);
}

void Tap(const Touch& touch, const Finger& finger) {
  const double now = Clock::Real();
  if (finger.held > kTap || finger.isEndOfTap) return;
  constexpr float kApart = 60;  // units
  // The distance grows with the canvas: at a scale factor of 2, the taps may lie almost 120 pixels
  // apart.
  const bool isSecond = now - lastTap.at < kBetweenTaps &&
                        glm::distance(lastTap.position, touch.Position) < kApart * Canvas::ScaleFactor();
  // The second tap clears the time, so three quick taps give a tap, a double tap and a tap again.
  lastTap = {touch.Position, isSecond ? -1 : now};
  TapGesture gesture{finger.start, touch.Position, touch.Id};
  (isSecond ? Gestures::OnDoubleTap : Gestures::OnTap)(gesture);
}

void Follow(const Touch& touch) {
  if (touch.Phase == TouchPhase::Began) {
    ownFingers[touch.Id] = {
        .start = touch.Position, .since = Clock::Real(), .isEndOfTap = Pointers::IsEndOfTap(touch.Position)};
    return;
  }
  const auto known = ownFingers.find(touch.Id);
  if (known == ownFingers.end()) return;
  // A copy, because the entry is erased before the last event goes out, and that event still needs
  // its values.
  Finger finger = known->second;
  const bool ends = Ends(touch.Phase);
  const float least = Pointers::DragDistance * Canvas::ScaleFactor();
  if (finger.isDragging) {
    if (!ends || touch.Movement != glm::vec2(0)) Drag(touch, finger, GesturePhase::Updated);
  } else if (glm::distance(finger.start, touch.Position) >= least) {
    // The copy serves the rest of this frame, the entry the next ones. A finger that goes far and
    // up within one frame gets Started and Ended together.
    finger.isDragging = known->second.isDragging = true;
    Drag(touch, finger, GesturePhase::Started);
  }
  if (!ends) {
    known->second.held = Clock::Real() - finger.since;
    return;
  }
  ownFingers.erase(known);
  if (finger.isDragging) {
    Drag(touch, finger, GesturePhase::Ended);
  } else if (touch.Phase == TouchPhase::Ended) {
    // A cancelled touch ends a drag, but makes no tap.
    Tap(touch, finger);
  }
}

const bool gesturesJoined = (Frame::Join(Frame::Place::Gestures, &Gestures::Update), true);

}  // namespace

void Gestures::Update() {
  for (const Touch& touch : Input::Touches()) {
    if (!touch.OfWheel && !touch.OfKeys) Follow(touch);
  }
  GestureRecognizer::UpdateAll();
}
