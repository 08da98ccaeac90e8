#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

/// Lets a building of the landscape blow up and sink.
class BuildingEffect : public Component {
 public:
  void Start() override;
  void DoDestroyEffect();
  /// Lets the building stand again.
  void Reset();

 private:
  Routine DestroyExplosion();
  Routine DestroyAnim();

  glm::vec3 initPosition{0};
  bool isInited = false;
};
