#pragma once
#include "engine/object/SceneObject.h"

/// The device's back key, or Escape, asks whether the player wants to leave the game; not in battles and lessons. Where a
/// page can be left, the key does that instead: see `KeyFinger`.
class Back : public Component {
 public:
  void Update() override;
};
