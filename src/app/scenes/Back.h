#pragma once
#include "engine/object/SceneObject.h"

/// The device's back key, or Escape, asks whether the player wants to leave the game; not in battles and lessons. Where a
/// page can be left, the key does that instead: see `KeyFinger`. A controller's B leads back like it, but never asks.
class Back : public Component {
 public:
  void Update() override;
};
