#pragma once
#include <glm/vec2.hpp>

#include "engine/object/SceneObject.h"

/// What levels the wings of a plane: when that is needed, and how fast it goes.
class WingBalance {
 public:
  struct Limits {
    float Steep;              // degrees from straight up or down, where there is no up to level by
    float Bank;               // degrees; less is left as it is
    float Change;             // degrees between two inputs that count as letting go
    glm::vec2 Neutral{0, 0};  // the input of a hand that rests
  };

  /// Whether the player lets go of a plane that hangs to one side. Call it in each frame; it checks a few times a
  /// second.
  bool IsNeeded(const SceneObject& plane, glm::vec2 input, const Limits& limits);

  /// How many degrees the wings hang to one side.
  static float Bank(const SceneObject& plane);
  /// In degrees a second.
  static float SpeedFor(float bank);
  /// Rolls the plane by so many degrees. Its nose stays where it is.
  static void Level(SceneObject& plane, float degrees);

 private:
  glm::vec2 _lastInput{0};  // at the last look
  float _sinceLook = 0;
};
