#pragma once
#include "engine/object/SceneObject.h"

/// Turns its object about the object's own axes, from the start each time it is enabled.
class RotateSceneObject : public Component {
 public:
  float Speed = 10;  // degrees a second
  glm::vec3 Forward{0, 0, 1};

  void OnEnable() override;
  void Update() override;
  /// Seconds for a full turn; the largest number when it stands still.
  float GetLapUseTime() const;
};
