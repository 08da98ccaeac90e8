/*
 * Turns clicks, drags and arrow keys into a value from 0 to 1 and shows it through the anchors of
 * a fill and a handle. `Follow` bounds the value, and raises `Changed` only when it differs from
 * the one last told.
 */
#include "engine/ui/controls/Slider.h"

#include "engine/input/Input.h"
#include "engine/ui/layout/Box.h"

void Slider::Follow() {
  // A value that is not finite falls back to the last one told.
  Value.Keep(std::isfinite(Value) ? std::clamp(Value.Get(), 0.0f, 1.0f) : _told);
  if (Value == _told) return;
  // Noted before `Changed`, so a handler that sets the same value again raises nothing.
  _told = Value;
  if (_isAwake) Show();
  Changed(Value);
}

void Slider::Show() {
  const auto put = [](const Ref<SceneObject>& object, Marked<glm::vec2, &Box::Changed> Box::*anchor, float share) {
    if (!object) return;
    auto& place = Box::Need(*object).*anchor;
    place = {share, place.Get().y};
  };
  put(Fill, &Box::AnchorMax, Value);
  put(Handle, &Box::AnchorMin, Value);
  put(Handle, &Box::AnchorMax, Value);
}

// Not when the slider is pressed: a finger that scrolls the page may touch it.
void Slider::Click(PointerEvent& event) { OnDrag(event); }
bool Slider::WantsDrag(const PointerEvent& event) {
  const glm::vec2 way = glm::abs(event.Position - event.PressPosition);
  return way.x >= way.y;
}
void Slider::OnDrag(PointerEvent& event) {
  if (!CanInteract()) return;
  // The handle's anchors are shares of its parent, so the finger is measured there too. On a track
  // from -100 to 100, 50 gives 0.75.
  const SceneObject& track = Handle && Handle->Parent() ? *Handle->Parent() : Owner();
  const Rect area = Box::Of(track) ? Box::Of(track)->Area() : Rect();
  if (area.Size().x > 0) Value = (event.In(track).x - area.Min.x) / area.Size().x;
}

bool Slider::TakeKey(const KeyStroke& stroke) {
  constexpr float kStep = 0.05f;
  const float way = stroke.Key == Key::Left ? -kStep : stroke.Key == Key::Right ? kStep : 0;
  if (way == 0 || !CanInteract()) return false;
  Value = Value + way;
  // Also at either end, so that the arrow doesn't leave the slider.
  return true;
}

void Slider::Validate() {
  if (!Fill) Fill = Owner().Find("Fill");
  if (!Handle) Handle = Owner().Find("Handle");
}
void Slider::Awake() {
  Validate();
  _isAwake = true;
  Show();
}
