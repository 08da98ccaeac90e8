#pragma once
#include "battle/presentation/environment/FogParam.h"
#include "engine/object/SceneObject.h"

class Texture;

/// The fog of a scene: tells it to all materials.
class GlobalFogControl : public Component {
 public:
  bool FogEnabled = true;
  ::FogParam FogParam;

  /// Call it after a change of `FogParam`.
  void UpdateForParam();
  void CreateDynamicTexture();

  // For all materials that know fog.
  static void EnableFog();
  static void DisableFog();

  void Start() override;
  void OnDestroy() override;

 private:
  Ref<Texture> dynamicTexture;
};
