#pragma once
#include "engine/object/SceneObject.h"

class Light;

/// Lets the sun beside it throw shadows on the player's plane: its wings and tail on its body.
class PlayerShadow : public Component {
 public:
  static constexpr float kRange = 10;  // a plane is 15 long

  void Awake() override;
  void Update() override;

 private:
  Ref<Light> _sun;
};
