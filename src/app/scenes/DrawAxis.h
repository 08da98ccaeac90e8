#pragma once
#include "engine/object/SceneObject.h"

class Camera;

/// For developers: draws the object's axes over the picture, right in red, up in green and forward in blue.
class DrawAxis : public Component {
 public:
  float lenght = 100;

  void LateUpdate() override;
  void OnDisable() override;

 private:
  void Show(const Ref<Camera>& camera);
  void Draw();

  Weak<Camera> _camera;  // which shows them
};
