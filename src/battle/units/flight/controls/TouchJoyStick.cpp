#include "battle/units/flight/controls/TouchJoyStick.h"

#include "core/time/TimeEx.h"
#include "engine/object/Maths.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"

Rect TouchJoyStick::RestrictRect() const {
  const glm::vec2 middle = Canvas::ToScreen(Owner().Position());
  const float half = FixPositionScale * static_cast<float>(Screen::Width()) * std::abs(Owner().LocalScale().x) / 2;
  return {middle - half, middle + half};
}

void TouchJoyStick::Update() {
  // This also runs in a pause: the next finger may get the number of one that has gone.
  const bool isHeld = std::ranges::any_of(
      Input::Touches(), [&](const Touch& touch) { return touch.Id == _fingerId && !Ends(touch.Phase); });
  if (_fingerId && !isHeld) ResetStick();
  if (!Tarn::TimeEx::IsPaused()) InputTouch();
}
void TouchJoyStick::OnDisable() { ResetStick(); }

/// False for a touch that meets a page: one may lie above the stick while the plane flies on.
bool TouchJoyStick::IsTakenBy(const Touch& touch) const {
  if (touch.OfWheel || Ends(touch.Phase) || !RestrictRect().Contains(touch.Start)) return false;
  const auto touched = Canvas::FirstHitAt(touch.Start).Graphic;
  return !touched || touched->Owner().GetInParents<TouchJoyStick>().Get() == this;
}

void TouchJoyStick::InputTouch() {
  for (const Touch& touch : Input::Touches()) {
    if (!_fingerId && IsTakenBy(touch)) _fingerId = touch.Id;
    if (touch.Id == _fingerId) return MoveStick((touch.Position - RestrictRect().Center()) / Canvas::ScaleFactor());
  }
}

void TouchJoyStick::MoveStick(glm::vec2 totalMove) {
  const float length = glm::length(totalMove);
  if (Front) Front->SetLocalPosition({length > SpriteRadius ? totalMove * (SpriteRadius / length) : totalMove, 0});
  Output = glm::clamp(totalMove / Radius, -1.f, 1.f);
}

void TouchJoyStick::ResetStick() {
  _fingerId.reset();
  MoveStick({0, 0});
}
