#pragma once
#include "engine/object/SceneObject.h"

/// Plays the particles beside it from the beginning, once.
class ParticleControl : public Component {
 public:
  void Start() override;
};
