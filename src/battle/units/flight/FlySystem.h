#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

class FlyController;

/// Turns the player's plane, and tilts the model that he sees into the turn. The input is how far he steers: x lowers
/// the nose, y turns right, each -1 to 1.
class FlySystem {
 public:
  void Init(FlyController& controller) { _controller = &controller; }
  void PlaneRotate(glm::vec2 input);
  void ModelRotate(glm::vec2 input);

  void Reset();
  void RestVelocity();
  /// Goes on from how the model is tilted now.
  void ResetToCurrent();

  /// How fast it turns now: up and down, and to the side, in degrees a second.
  glm::vec2 currentRotateSpeed{0};

 private:
  glm::vec3 TargetDirection() const;
  float ModelBank(float input, float bank);

  FlyController* _controller = nullptr;
  glm::vec3 _currentDirection{0};  // degrees a second about the world's axes
  glm::vec3 _directionVelocity{0};
  glm::vec3 _modelRotateVelocity{0};
  float _targetLocalZ = 0;
};
