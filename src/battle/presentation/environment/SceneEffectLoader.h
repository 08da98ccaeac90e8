#pragma once
#include "engine/object/SceneObject.h"

/// Brings the clouds that belong to the active scene.
class SceneEffectLoader : public Component {
 public:
  void Start() override;
};
