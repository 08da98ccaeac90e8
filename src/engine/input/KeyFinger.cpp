#include "engine/input/KeyFinger.h"

#include "engine/object/Clock.h"
#include "engine/ui/controls/Pointers.h"
#include "engine/ui/controls/Selection.h"

void KeyFinger::OnEnable() {
  PlayedFinger::OnEnable();
  _since = Clock::Real();
  _answered = std::max(Input::LastDown(Key::Enter), Input::LastDown(PadButton::A));
}

bool KeyFinger::IsEndOfDouble(Key key, PadButton button) const {
  constexpr double kMoment = 0.6;  // seconds, as for taps
  if (Flies() || (key != Key::Enter && button != PadButton::A)) return false;
  return _since - _answered < kMoment && Clock::Real() - _since < kMoment;
}

bool KeyFinger::IsHeld() const { return Input::KeyHeld(_key) || Input::ButtonHeld(_button); }

template <class T>
static T First(const std::vector<T>& all, const auto& is) {
  const auto found = std::ranges::find_if(all, is);
  return found == all.end() ? T::None : *found;
}

void KeyFinger::Play() {
  const auto isDown = [&](Key key) { return Input::KeyDown(key) && !(key == Key::Enter && IsElsewhere()); };
  const Key key = First(Keys, isDown);
  const PadButton button = First(Buttons, &Input::ButtonDown);
  // They do nothing else.
  const auto take = [&] {
    Input::Take(key);
    Input::Take(button);
  };
  if (IsDown()) {
    take();
    if (key != Key::None) _key = key;
    if (button != PadButton::None) _button = button;
    if (!IsHeld()) Lift();
    return;
  }
  const bool isNew = key != Key::None || button != PadButton::None;
  _key = isNew ? key : First(Keys, &Input::KeyHeld);
  _button = isNew ? button : First(Buttons, &Input::ButtonHeld);
  if (!isNew && (!IsHeld() || !Pointers::TakesHeldKey(Middle()))) return;
  if (Input::Typing() || Input::Lost() || !IsWithinReach()) return;
  take();
  if (!IsEndOfDouble(key, button)) Press(Middle());
}

bool KeyFinger::IsElsewhere() const {
  const auto chosen = Selection::ByKeys();
  return chosen && chosen.Get() != &Owner();
}

bool KeyFinger::Flies() const {
  constexpr Key kOfPages[] = {Key::Back, Key::Enter, Key::Tab};
  return std::ranges::any_of(Keys, [&](Key key) { return !std::ranges::count(kOfPages, key); });
}
