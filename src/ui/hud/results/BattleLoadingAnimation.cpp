#include "ui/hud/results/BattleLoadingAnimation.h"

#include "engine/tween/Animate.h"
#include "engine/ui/graphics/Image.h"

void BattleLoadingAnimation::Validate() {
  if (!RectTransform) RectTransform = Get<Box>();
}
void BattleLoadingAnimation::Start() {
  if (RectTransform) AnchorTo(RectTransform, 0, 0, Duration).Ease(Ease).RealTime();
}

void BattleLoadingVSAnimation::Start() {
  if (img) AlphaTo(img, img->Color.Get().a, FadeDuration).From(0.f).Delay(FadeDelay).Ease(FadeEase).RealTime();
  const glm::vec3 scale = Owner().LocalScale();
  ScaleTo(&Owner(), scale, ScaleDuration).From(glm::vec3(StartScale)).Delay(ScaleDelay).Ease(ScaleEase).RealTime();
}
