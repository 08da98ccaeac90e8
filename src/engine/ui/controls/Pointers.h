#pragma once
#include "engine/ui/controls/PointerEvent.h"

/// Brings fingers and the mouse to the interface, before any update.
class Pointers {
 public:
  /// Whether any part of the interface lies below a finger.
  static bool IsOverInterface(int finger);

  /// For how many seconds frames have seen the finger down: 0 for a tap within one frame, however slow that was.
  static double HeldFor(int finger);

  /// Whether a key that has been held for longer now presses what lies there.
  static bool TakesHeldKey(glm::vec2 position);

  /// A player who taps twice means what lay there at first. So a second tap is only the end of the first one when
  /// another control lies there by then.
  static bool IsEndOfTap(glm::vec2 position);
  /// To be called when a page opens or closes, or its controls mean something else: that moment begins anew.
  static void TellOfChange(const SceneObject& page);

  /// Units that a finger moves before it drags.
  static constexpr float DragDistance = 10;

  /// Called once a frame.
  static void Update();
};
