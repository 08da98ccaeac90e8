#include "battle/units/flight/controls/TouchJoyStick.h"

#include "core/time/TimeEx.h"
#include "engine/object/Maths.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/Canvas.h"

Rect TouchJoyStick::RestrictRect() const {
  const glm::vec2 middle = Canvas::ToScreen(Owner().Position());
  const float half = FixPositionScale * static_cast<float>(Screen::Width()) * std::abs(Owner().LocalScale().x) / 2;
  return {middle - half, middle + half};
}

void TouchJoyStick::Update() {
  if (!Tarn::TimeEx::IsPaused()) InputTouch();
}
void TouchJoyStick::OnDisable() { ResetStick(); }

void TouchJoyStick::InputTouch() {
  if (Input::Touches().empty()) {
    if (_fingerId) ResetStick();
    return;
  }
  for (const Touch& touch : Input::Touches()) {
    if (!_fingerId && touch.Phase == TouchPhase::Began) {
      if (!RestrictRect().Contains(touch.Position)) return;
      _fingerId = touch.Id;
    }
    if (touch.Id == _fingerId) return Follow(touch);
  }
}

void TouchJoyStick::Follow(const Touch& touch) {
  if (Ends(touch.Phase)) return ResetStick();
  MoveStick((touch.Position - RestrictRect().Center()) / Canvas::ScaleFactor());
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
