#pragma once
#include "engine/object/SceneObject.h"

/// A flat tree that turns to the viewer, upright as it is.
class BillboardTree : public Component {
 public:
  void Awake() override;

 private:
  void FaceCamera();
};
