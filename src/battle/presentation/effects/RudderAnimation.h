#pragma once
#include "engine/object/SceneObject.h"

/// Moves a rudder, a flap or a speed brake of the player's plane as he steers.
class RudderAnimation : public Component {
 public:
  void Start() override;
};
