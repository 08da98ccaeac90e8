#pragma once
#include "engine/object/SceneObject.h"

/// Lines that rush past the camera while the player's plane speeds up.
class SpeedLineManager : public Component {
 public:
  void Start() override;
};
