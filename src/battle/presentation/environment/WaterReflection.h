#pragma once
#include "engine/object/SceneObject.h"

class Camera;
class Material;
class WaterControl;

/// Lets the sea beside it mirror the world, small, once for each picture that the current camera draws.
class WaterReflection : public Component {
 public:
  static constexpr int LateOrder = 20;  // after all that switches cameras

  Color ClearColor{0.5f, 0.5f, 0.5f, 1};
  /// How far above the water the mirrored world begins. At 0 a line of it would shine through.
  float ClipPlaneOffset = 0.07f;
  /// The layers that show: never water, or what costs more than it is worth there.
  int ReflectLayers = -1;
  Ref<::WaterControl> WaterControl;

  void Validate() override;
  void Start() override;
  void LateUpdate() override;
  void OnDisable() override;

 private:
  void Watch(const Ref<Camera>& camera);
  void Draw();

  Ref<Material> _mat;
  Ref<Camera> currentCamera;
  Ref<Camera> _reflectionCamera;
};
