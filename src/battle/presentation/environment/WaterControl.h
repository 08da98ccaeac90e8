#pragma once
#include "engine/object/SceneObject.h"
#include "engine/render/Renderer.h"

/// The sea of a scene: tells its material how large it is and where the sun stands.
class WaterControl : public Component {
 public:
  /// The sun, which shines along its z axis.
  Ref<SceneObject> SpecularLight;
  int Width = 81920, Height = 81920;
  Ref<::Renderer> Renderer;
  /// The renderer's, when there is one.
  Ref<Material> Mat;
  bool HasShoreLine = true;
  bool HasReflection = true;

  /// Call it after a change of the fields above.
  void Init();

  /// The renderer beside it, when none is named.
  void Validate() override;
  void Awake() override;
  void Update() override;
};
