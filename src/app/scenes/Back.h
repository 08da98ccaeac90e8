#pragma once
#include "engine/object/SceneObject.h"

/// The device's back key, or Escape, asks whether the player wants to leave the game.
class Back : public Component {
 public:
  void Update() override;
};
