#include "engine/input/BackKey.h"

#include "engine/input/Input.h"

void BackKey::Play() {
  _isPressed = Input::KeyDown(Key::Back) || Input::ButtonDown(PadButton::B);
  if (!_isPressed) return;
  Input::Take(Key::Back);
  Input::Take(PadButton::B);
}

/// A second press may come in the frame in which the object goes: it must not close it when it opens again.
void BackKey::OnDisable() {
  _isPressed = false;
  PlayedFinger::OnDisable();
}

/// Not before all fingers have been played, since some of them may go with what closes.
void BackKey::Update() {
  if (_isPressed) Close();
}
