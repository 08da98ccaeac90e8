#pragma once
#include "engine/ui/controls/PointerEvent.h"

/// Brings fingers and the mouse to the interface, before any update.
class Pointers {
 public:
  /// Whether any part of the interface lies below a finger.
  static bool IsOverInterface(int finger);

  /// Seconds for which frames have seen it down. A tap that is over within a frame has 0, however slow that was.
  static double HeldFor(int finger);

  /// Units that a finger moves before it drags.
  static constexpr float DragDistance = 10;

  /// The frame's turn.
  static void Update();
};
