#pragma once
#include "engine/input/Input.h"
#include "engine/input/PlayedFinger.h"

/// Holds a finger on the middle of its control while one of the keys or buttons is down:
///   {"is": "KeyFinger", "Keys": ["Space"], "Buttons": ["RightTrigger"]}
class KeyFinger : public PlayedFinger {
 public:
  std::vector<Key> Keys;
  std::vector<PadButton> Buttons;

 protected:
  void Play() override;
  bool Flies() const override;

 private:
  /// Whether the key or button that presses it is still down.
  bool IsHeld() const;

  Key _key = Key::None;  // one of these two presses it
  PadButton _button = PadButton::None;
};

/// Stands on each row of a list: the key 1 presses the first row, 2 the next. A quick player presses it before the list
/// has opened: that counts as soon as the row is within reach.
class DigitFinger : public KeyFinger {
 protected:
  void Play() override;

 private:
  double _tooSoon = -INFINITY;  // when the key went down without reaching the row
};
