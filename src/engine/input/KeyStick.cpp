/*
 * Presses the control's middle when steering begins, moves the finger in proportion to it, and
 * lifts when it is exactly zero.
 */
#include "engine/input/KeyStick.h"

#include "engine/input/Input.h"
#include "engine/object/Maths.h"
#include "engine/ui/graphics/Canvas.h"

void KeyStick::Play() {
  const glm::vec2 steering = Input::Steering();
  if (IsDown()) {
    if (steering == glm::vec2(0)) return Lift();
    return Move(Middle() + steering * (Radius * Canvas::ScaleFactor()));
  }
  if (steering != glm::vec2(0) && !Input::Typing() && IsWithinReach()) Press(Middle());
}
