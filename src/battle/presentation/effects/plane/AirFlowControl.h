#pragma once
#include "battle/presentation/effects/plane/SpeedListener.h"

class Emitter;
class Renderer;

/// Haze that streams past the player's plane high up, the faster the more he speeds up.
class AirFlowControl : public SpeedListener {
 public:
  void Awake() override;
  void Start() override;
  void Update() override;

 protected:
  void OnSpeed(SpeedStatus status) override;

 private:
  Ref<Emitter> _emitter;
  Ref<Renderer> _renderer;
};
