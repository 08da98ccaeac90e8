#pragma once
#include "engine/object/SceneObject.h"
#include "engine/render/Rect.h"

/// Beside the hangar's camera: moves it aside and back, so that the plane on the stand just fits into the
/// `PlaneWindow`, whichever way the stand turns. What the camera hangs on is left to `ViewControl`.
class PlaneFraming : public Component {
 public:
  void LateUpdate() override;

 private:
  /// Of a part of the plane, as it sweeps round the stand's axis.
  struct Ring {
    float Radius, Height;
  };
  void Measure(const SceneObject& plane);
  /// Where the camera has to be for that, relative to the object that it hangs on.
  glm::vec3 Fit(const Rect& window) const;

  Weak<SceneObject> _plane;
  std::vector<Ring> _rings;
  glm::vec3 _speed{0};
  bool _isPlaced = false;
};
