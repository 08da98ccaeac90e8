#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

/// Steers by tilting the device.
class InputAcceleration {
 public:
  /// Multiplies the tilt.
  float sensitivity = 1;
  /// In g along the two axes: a full deflection.
  glm::vec2 maxAcceleration{0.3946309f, 0.4369127f};
  /// A new reading weighs 1 / this; at least 1.
  int inputSmoothCacheCnt = 6;

  /// How the device is held now means straight on.
  void SetNeutralVector();
  // What it measures along, in the device's space: turns and pitch.
  glm::vec3 Ax{0}, Az{0};

  void DoUpdate();
  /// x lowers the nose, y turns right, each -1 to 1.
  glm::vec2 currentAcceleration{0};
  void ResetInput();

 private:
  glm::vec2 GetAcceleration();
  glm::vec3 StripNoise(glm::vec3 reading);

  glm::vec3 _cacheResult{0};
};
