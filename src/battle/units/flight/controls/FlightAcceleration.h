#pragma once
#include "battle/units/flight/controls/InputSystemTR.h"

/// How the player steers, for all who are no part of his plane. Without a plane he doesn't.
class FlightAcceleration {
 public:
  /// The input of his plane, as long as there is one.
  static inline InputSystemTR* inputSystem = nullptr;

  static glm::vec2 currentAcceleration() { return inputSystem ? inputSystem->GetInput() : glm::vec2(0); }
  static glm::vec2 maxAcceleration() { return inputSystem ? inputSystem->GetMaxAcceleration() : glm::vec2(0); }
  static void setNeutralVector() {
    if (inputSystem) inputSystem->SetNeutralVector();
  }
};
