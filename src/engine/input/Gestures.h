#pragma once
#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/type/Func.h"

enum class GesturePhase : uint8_t { None, Started, Updated, Ended };

/// A finger that moves over the screen. `Updated` comes in each frame, also while the finger rests. In pixels, from the
/// bottom left.
struct DragGesture {
  GesturePhase Phase = GesturePhase::None;
  glm::vec2 StartPosition{0};
  glm::vec2 Position{0};
  /// Since the last frame.
  glm::vec2 Movement{0};
  /// The finger. A handler may change this for the handlers behind it.
  int ClusterId = 0;
};

/// A finger that went up where it had come down.
struct TapGesture {
  glm::vec2 StartPosition{0};
  glm::vec2 Position{0};
  int ClusterId = 0;
};

/// What single fingers do anywhere on the screen. Listeners test for themselves whether a part of the interface lies
/// there. All events come before the updates. Fingers that keys or the wheel play cause none.
class Gestures {
 public:
  static inline Event<DragGesture&> OnDrag;
  static inline Event<TapGesture&> OnTap;
  /// The second of two taps at nearly the same place; that one is no `OnTap`.
  static inline Event<TapGesture&> OnDoubleTap;

  /// Called once a frame.
  static void Update();
};
