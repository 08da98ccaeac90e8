#pragma once
#include <array>

#include "engine/object/SceneObject.h"

class Camera;

/// Tells the camera beside it how far away it still draws each layer.
class CamLayerCullDistances : public Component {
 public:
  std::array<float, 32> LayerCullDistances = {};  // 0 is as far as the camera sees

  /// After a change of the distances.
  void SetCullDistances();

  void Awake() override;

 private:
  Ref<Camera> _camera;
};
