#pragma once
#include "battle/presentation/effects/plane/SpeedListener.h"

/// Tilts the nozzles of the player's plane while it speeds up. Each nozzle may have up to three parts.
class TailpipeControl : public SpeedListener {
 public:
  Ref<SceneObject> l1, l2, l3, r1, r2, r3;

  void Start() override;

 protected:
  void OnSpeed(SpeedStatus status) override;

 private:
  float _tilt = 0, _velocity = 0;
};
