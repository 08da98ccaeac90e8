#pragma once
#include "battle/units/flight/controls/InputAcceleration.h"
#include "engine/type/Object.h"

class TouchJoyStick;

/// What the player steers with: the stick on the screen, or the device's tilt, as he has chosen.
class InputSystemTR {
 public:
  InputAcceleration inputAcceleration;
  /// Found by itself.
  Ref<TouchJoyStick> JoyStick;

  void SetParams(float sensitivity, glm::vec2 maxAcceleration, int inputSmoothCacheCnt);
  /// How the device is held now means straight on.
  void SetNeutralVector();
  void DoUpdate();
  /// x lowers the nose, y turns right, each -1 to 1.
  glm::vec2 GetInput() const;
  glm::vec2 GetMaxAcceleration() const;
  void Reset();

 private:
  glm::vec2 _joystickInput{0};
};
