#pragma once
#include "engine/object/SceneObject.h"

/// For developers: shows the object's axes, right in red, up in green and forward in blue.
class DrawAxis : public Component {
 public:
  float lenght = 100;

  void OnEnable() override;
  void OnDisable() override;

 private:
  void Draw();
};
