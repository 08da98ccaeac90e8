#include "ui/widgets/effects/TwinkleUISprite.h"

#include "engine/object/Clock.h"
#include "engine/ui/graphics/Image.h"

void TwinkleUISprite::Awake() {
  if (!tarImage) tarImage = Get<Image>();
}

void TwinkleUISprite::Twinkle() {
  if (_state == State::None) _state = State::Darking;
}

void TwinkleUISprite::Update() {
  if (_state == State::None) return;
  constexpr float kDark = 0.1f;
  const float step = Clock::Frame() * speed;
  if (_state == State::Darking) {
    _alpha = std::max(_alpha - step, kDark);
    if (_alpha == kDark) _state = State::Lighting;
  } else {
    _alpha = std::min(_alpha + step, 1.0f);
    if (_alpha == 1) _state = State::None;
  }
  ApplyColor();
}

void TwinkleUISprite::ApplyColor() {
  if (tarImage) tarImage->SetAlpha(_alpha);
}
