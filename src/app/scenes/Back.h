#pragma once
#include "engine/object/SceneObject.h"

/// The device's back key, or Escape, asks whether the player wants to leave the game; not in battles and lessons.
class Back : public Component {
 public:
  void Update() override;
};
