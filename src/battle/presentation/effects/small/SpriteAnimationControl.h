#pragma once
#include "engine/object/SceneObject.h"

class StateAnimation;

/// Plays the animation of the sprite beside it.
class SpriteAnimationControl : public Component {
 public:
  void Play();
  void Stop();

  void Awake() override;

 private:
  Ref<StateAnimation> _animation;
};
