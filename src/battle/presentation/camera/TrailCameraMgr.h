#pragma once
#include "engine/object/SceneObject.h"

class Camera;

/// A camera of its own for trails, which draws as long as the main one does.
class TrailCameraMgr : public Component {
 public:
  Ref<Camera> MainCamera, TrailCamera;

  void Update() override;
};
