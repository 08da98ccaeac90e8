/*
 * Turns the first of its keys or buttons that goes down into a finger on the control's middle, and
 * lifts it once neither the remembered key nor button is held. Without a new press, a held one
 * counts only where `Pointers::TakesHeldKey` allows it. A row's finger picks its key by sibling
 * index before it runs the same steps.
 */
#include "engine/input/KeyFinger.h"

#include "engine/object/Clock.h"
#include "engine/ui/controls/Pointers.h"

bool KeyFinger::IsHeld() const { return Input::KeyHeld(_key) || Input::ButtonHeld(_button); }

template <class T>
static T First(const std::vector<T>& all, const auto& is) {
  const auto found = std::ranges::find_if(all, is);
  return found == all.end() ? T::None : *found;
}

void KeyFinger::Play() {
  const Key key = First(Keys, &Input::KeyDown);
  const PadButton button = First(Buttons, &Input::ButtonDown);
  // Keeps this key and button from doing anything else.
  const auto take = [&] {
    Input::Take(key);
    Input::Take(button);
  };
  if (IsDown()) {
    take();
    // The latest press takes over: once a second key goes down, letting go of the first no longer
    // lifts the finger.
    if (key != Key::None) _key = key;
    if (button != PadButton::None) _button = button;
    if (!IsHeld()) Lift();
    return;
  }
  const bool isNew = key != Key::None || button != PadButton::None;
  _key = isNew ? key : First(Keys, &Input::KeyHeld);
  _button = isNew ? button : First(Buttons, &Input::ButtonHeld);
  if (!isNew && (!IsHeld() || !Pointers::TakesHeldKey(Middle()))) return;
  // This comes before `take`, so that a key which can't press here stays free for others.
  if (Input::Typing() || Input::Lost() || !IsWithinReach()) return;
  take();
  Press(Middle());
}

bool KeyFinger::Flies() const {
  constexpr Key kOfPages[] = {Key::Back, Key::Tab};
  return std::ranges::any_of(Keys, [&](Key key) { return !std::ranges::count(kOfPages, key); });
}

void DigitFinger::Play() {
  constexpr double kPatience = 0.5;  // seconds
  const Key key = static_cast<Key>(static_cast<int>(Key::Digit1) + Owner().SiblingIndex());
  Keys = {key};
  KeyFinger::Play();
  // A press that `KeyFinger::Play` took no longer shows here, so only one without effect starts
  // the wait.
  if (Input::KeyDown(key)) _tooSoon = Clock::Real();
  const bool isWaiting = Clock::Real() < _tooSoon + kPatience && !IsDown() && !Input::Typing() && !Input::Lost();
  if (!isWaiting || !IsWithinReach()) return;
  _tooSoon = -INFINITY;
  Press(Middle());
}
