#pragma once
#include "engine/object/SceneObject.h"

/// A missile of staged scenes: flies straight ahead, faster and faster, and is gone after a while.
class CGMissile : public Component {
 public:
  float disappearTime = 5;
  /// Its glow, which always faces the viewer.
  Ref<SceneObject> redHead;
  float speed = 0;  // units a second

  void Fire();

  void Update() override;

 private:
  Routine Moving();
};
