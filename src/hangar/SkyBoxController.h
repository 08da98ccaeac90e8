#pragma once
#include "engine/object/SceneObject.h"

/// Keeps a sky that is an object of its own around the viewer. Its height is that of the landscape, and follows him
/// only above the clouds. Skies with the shader "Sky" need none.
class SkyBoxController : public Component {
 public:
  static constexpr int LateOrder = 10;  // after the cameras

  /// The lower half: as far below 0 as the sky is above.
  Ref<SceneObject> Skybox2;

  void Refresh();

  void Start() override;
  void LateUpdate() override;

 private:
  float offset = 0;
};
