#pragma once
#include "engine/ui/controls/PointerEvent.h"

/// Brings fingers and the mouse to the interface, before any update.
class Pointers {
 public:
  /// Whether any part of the interface lies below a finger.
  static bool IsOverInterface(int finger);

  /// Seconds for which frames have seen it down. A tap that is over within a frame has 0, however slow that was.
  static double HeldFor(int finger);

  /// Whether a key that is held since before now presses what lies there.
  static bool TakesHeldKey(glm::vec2 position);

  /// Who taps twice means what lay there at first. So a tap is only the end of the last one where that was on another
  /// control, a moment before.
  static bool IsEndOfTap(glm::vec2 position);
  /// A page opens or closes, or its controls mean something else: the moment begins anew.
  static void TellOfChange(const SceneObject& page);

  /// Units that a finger moves before it drags.
  static constexpr float DragDistance = 10;

  /// The frame's turn.
  static void Update();
};
