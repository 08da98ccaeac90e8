#pragma once
#include "engine/object/SceneObject.h"

class Renderer;

/// The shadow on the ground below a plane of the hangar.
class ShadowManagerV5 : public Component {
 public:
  Ref<Renderer> spriteRenderer;

  void UpdateShadow(int planeId);

  /// The renderer beside it, when none is named.
  void Validate() override;

 private:
  int lastPlaneId = 0;
};
