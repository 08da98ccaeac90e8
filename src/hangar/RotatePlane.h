#pragma once
#include "engine/object/SceneObject.h"

/// A turntable. Another one, also in a later scene, goes on from where the last one stopped.
class RotatePlane : public Component {
 public:
  float rotateSpeed = 8;  // degrees a second
  /// How much further the next one begins.
  float addAngle = 8;

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  static glm::vec3 angles;
};
