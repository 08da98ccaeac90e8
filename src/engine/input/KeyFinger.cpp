#include "engine/input/KeyFinger.h"

void KeyFinger::Play() {
  if (IsDown()) {
    if (!std::ranges::any_of(Keys, &Input::KeyHeld) && !std::ranges::any_of(Buttons, &Input::ButtonHeld)) Lift();
    return;
  }
  const auto went = std::ranges::find_if(Keys, &Input::KeyDown);
  _wanted |= went != Keys.end() || std::ranges::any_of(Buttons, &Input::ButtonDown);
  if (!_wanted) return;
  if (Input::Typing() || Input::Lost() || !IsWithinReach()) {
    _wanted = false;
    return;
  }
  if (went != Keys.end()) Input::Take(*went);  // it does nothing else
  if (Waits) return;
  _wanted = false;
  Press(Middle());
}

bool KeyFinger::Flies() const {
  return std::ranges::any_of(Keys, [](Key key) { return key != Key::Back; });
}
