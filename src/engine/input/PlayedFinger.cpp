/*
 * Feeds touches to `Input` on behalf of components, and keeps the list of those enabled. `PlayAll`
 * first cancels a finger that has lost its control or its device, then lets each component decide
 * through `Play` whether to press, move or lift.
 */
#include "engine/input/PlayedFinger.h"

#include "engine/input/Input.h"
#include "engine/type/Log.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"

/// Controls that were shown last come first: a dialog may leave the page below within reach, but has the key alone.
static auto& enabledFingers = *new std::vector<PlayedFinger*>;

PlayedFinger::PlayedFinger() {
  // Each component has its own number, -10, -11 and so on, apart from the mouse's 0.
  static int64_t last = -10;
  _finger = last--;
}

void PlayedFinger::OnEnable() { enabledFingers.insert(enabledFingers.begin(), this); }
void PlayedFinger::OnDisable() {
  Cancel();
  std::erase(enabledFingers, this);
}

bool PlayedFinger::TakesKeys() {
  return std::ranges::any_of(enabledFingers,
                             [](const auto* finger) { return finger->Flies() && finger->IsWithinReach(); });
}

void PlayedFinger::PlayAll() {
  for (PlayedFinger* const finger : enabledFingers) {
    // Caught for each finger, so that one failing component doesn't keep the others from playing.
    try {
      if (finger->_isDown && (Input::Lost() || !finger->IsWithinReach())) finger->Cancel();
      finger->Play();
    } catch (...) {
      Log::CurrentException("A key that plays a finger");
    }
  }
}

glm::vec3 PlayedFinger::MiddleOf(const SceneObject& object) {
  const ::Box* box = ::Box::Of(object);
  return object.PointToWorld({box ? box->Area().Center() : glm::vec2(0), 0});
}
glm::vec2 PlayedFinger::Middle() const { return Canvas::ToScreen(MiddleOf(Owner())); }

bool PlayedFinger::IsWithinReach() const {
  const auto hit = Canvas::FirstHitAt(Middle());
  // A hit on a child counts too, such as a label within a button, so the search climbs from the
  // graphic to its ancestors.
  for (const SceneObject* at = hit.Graphic ? &hit.Graphic->Owner() : nullptr; at; at = at->Parent().Get()) {
    if (at == &Owner()) return true;
  }
  return false;
}

void PlayedFinger::Press(glm::vec2 position) {
  _isDown = true;
  Input::FeedTouch(_finger, TouchPhase::Began, _position = position);
}
void PlayedFinger::Move(glm::vec2 position) {
  if (position != _position) Input::FeedTouch(_finger, TouchPhase::Moved, _position = position);
}
void PlayedFinger::Lift() {
  _isDown = false;
  Input::FeedTouch(_finger, TouchPhase::Ended, _position);
}
void PlayedFinger::Cancel() {
  // Does nothing when the finger is up, so `OnDisable` can call it in either case.
  if (std::exchange(_isDown, false)) Input::FeedTouch(_finger, TouchPhase::Cancelled, _position);
}
