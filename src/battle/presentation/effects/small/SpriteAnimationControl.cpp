#include "battle/presentation/effects/small/SpriteAnimationControl.h"

#include "engine/tween/StateAnimation.h"

void SpriteAnimationControl::Awake() { _animation = Get<StateAnimation>(); }
void SpriteAnimationControl::Play() {
  if (_animation) _animation->Set("Enable", true);
}
void SpriteAnimationControl::Stop() {
  if (_animation) _animation->Set("Enable", false);
}
