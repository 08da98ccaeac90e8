#pragma once
#include "engine/object/SceneObject.h"

/// The fog of a scene.
class GlobalFogControl : public Component {
 public:
  // For all materials that know fog.
  static void EnableFog();
  static void DisableFog();
};
