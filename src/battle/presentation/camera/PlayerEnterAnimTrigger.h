#pragma once
#include "engine/object/SceneObject.h"

/// Lets the player's plane be flown into the picture, and then hands it to him.
class PlayerEnterAnimTrigger : public Component {
 public:
  /// He may fly.
  bool IsFinished = false;

  Routine Play(bool revive);
  void ResetAfterDestoryUnit();
};
