#pragma once
#include "engine/object/SceneObject.h"

/// A burning piece of a plane: it flies off any way, and turns down.
class PlaneFireMove : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  float speed = 100;
};
