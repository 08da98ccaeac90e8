#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

/// Lets a building of the landscape blow up and sink.
class BuildingEffect : public Component {
 public:
  void Start() override;
  void DoDestroyEffect();
  /// The building is gone, and nobody sees how it went.
  void ShowSunk();
  /// Lets the building stand again.
  void Reset();

 private:
  Routine DestroyExplosion();
  Routine DestroyAnim();

  glm::vec3 initPosition{0};
  bool isInited = false;
};
