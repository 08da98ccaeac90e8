#pragma once
#include "engine/object/SceneObject.h"

/// The mark around a unit on the screen.
class TargetRect : public Component {
 public:
  // ---- the frame of the player's lock
  void Locking(float distance, float time);
  void Locked();
  void UnLock();
};
