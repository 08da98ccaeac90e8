#include "engine/input/KeyFinger.h"

#include "engine/ui/controls/Pointers.h"

void KeyFinger::Play() {
  const auto key = std::ranges::find_if(Keys, &Input::KeyDown);
  const auto button = std::ranges::find_if(Buttons, &Input::ButtonDown);
  const bool isHeld = std::ranges::any_of(Keys, &Input::KeyHeld) || std::ranges::any_of(Buttons, &Input::ButtonHeld);
  // They do nothing else.
  const auto take = [&] {
    if (key != Keys.end()) Input::Take(*key);
    if (button != Buttons.end()) Input::Take(*button);
  };
  if (IsDown()) {
    take();
    if (!isHeld) Lift();
    return;
  }
  _wanted |= key != Keys.end() || button != Buttons.end() || (isHeld && Pointers::TakesHeld(Middle()));
  if (!_wanted) return;
  if (Input::Typing() || Input::Lost() || !IsWithinReach()) {
    _wanted = false;
    return;
  }
  take();
  if (Waits) return;
  _wanted = false;
  Press(Middle());
}

bool KeyFinger::Flies() const {
  return std::ranges::any_of(Keys, [](Key key) { return key != Key::Back; });
}
