#include "engine/input/KeyFinger.h"

#include "engine/object/Clock.h"
#include "engine/ui/controls/Pointers.h"
#include "engine/ui/controls/Selection.h"

void KeyFinger::OnEnable() {
  PlayedFinger::OnEnable();
  _since = Clock::Real();
}

bool KeyFinger::IsEndOfDouble(Key key) const {
  constexpr double kMoment = 0.6;  // seconds
  const double before = Input::DownBefore(key);
  return key == Key::Enter && before <= _since && Clock::Real() - before < kMoment;
}

void KeyFinger::Play() {
  const auto key =
      std::ranges::find_if(Keys, [&](Key one) { return Input::KeyDown(one) && !(one == Key::Enter && IsElsewhere()); });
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
  if (key != Keys.end() && IsEndOfDouble(*key)) _wanted = false;
  if (Waits || !_wanted) return;
  _wanted = false;
  Press(Middle());
}

bool KeyFinger::IsElsewhere() const {
  const auto chosen = Selection::ByKeys();
  return chosen && chosen.Get() != &Owner();
}

bool KeyFinger::Flies() const {
  constexpr Key kOfPages[] = {Key::Back, Key::Enter, Key::Tab};
  return std::ranges::any_of(Keys, [&](Key key) { return !std::ranges::count(kOfPages, key); });
}
