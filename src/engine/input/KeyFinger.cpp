#include "engine/input/KeyFinger.h"

void KeyFinger::Play() {
  if (IsDown()) {
    if (!std::ranges::any_of(Keys, &Input::KeyHeld) && !std::ranges::any_of(Buttons, &Input::ButtonHeld)) Lift();
    return;
  }
  const auto key = std::ranges::find_if(Keys, &Input::KeyDown);
  const auto button = std::ranges::find_if(Buttons, &Input::ButtonDown);
  _wanted |= key != Keys.end() || button != Buttons.end();
  if (!_wanted) return;
  if (Input::Typing() || Input::Lost() || !IsWithinReach()) {
    _wanted = false;
    return;
  }
  // They do nothing else.
  if (key != Keys.end()) Input::Take(*key);
  if (button != Buttons.end()) Input::Take(*button);
  if (Waits) return;
  _wanted = false;
  Press(Middle());
}

bool KeyFinger::Flies() const {
  return std::ranges::any_of(Keys, [](Key key) { return key != Key::Back; });
}
