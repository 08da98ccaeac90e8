#pragma once
#include "engine/object/SceneObject.h"

/// Puts a glow behind all else that its object holds.
class FingerTipGlowCreator : public Component {
 public:
  Ref<SceneObject> Glow;  // the template

  void Start() override;
};
