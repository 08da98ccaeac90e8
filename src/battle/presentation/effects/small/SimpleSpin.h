#pragma once
#include "engine/object/SceneObject.h"

/// Turns its object about the object's own axes.
class SimpleSpin : public Component {
 public:
  glm::vec3 spinAxis{0};
  float speed = 0;              // degrees a second, times the axis
  bool ignoreTimeScale = true;  // it goes on while the game is paused

  void Update() override;
};
