#pragma once
#include "engine/input/Input.h"
#include "engine/input/PlayedFinger.h"

/// Holds a finger on the middle of its control while one of the keys or buttons is down:
///   {"is": "KeyFinger", "Keys": ["Space"], "Buttons": ["RightTrigger"]}
class KeyFinger : public PlayedFinger {
 public:
  std::vector<Key> Keys;
  std::vector<PadButton> Buttons;

  void OnEnable() override;

 protected:
  void Play() override;
  bool Flies() const override;

 private:
  /// The player has gone to another control, and Enter means that.
  bool IsElsewhere() const;
  /// Who presses Enter or A again and again means what was there at first.
  bool IsEndOfDouble(Key key, PadButton button) const;
  /// What presses it is still down.
  bool IsHeld() const;

  Key _key = Key::None;  // one of these two presses it,
  PadButton _button = PadButton::None;
  double _since = 0;     // it is there, in real time,
  double _answered = 0;  // and Enter or A went down last before that
};
