#include "ui/hud/results/GameOverRewardItemAnimation.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "engine/tween/Animate.h"

namespace TarnGUI {

void GameOverRewardItemAnimation::Awake() { SetToInit(); }
void GameOverRewardItemAnimation::SetToInit() {
  if (fadeGroup) fadeGroup->Alpha = 0;
  Owner().SetLocalScale(_initScale);
}

Routine GameOverRewardItemAnimation::Play() {
  UnitsAudioHelper::PlayeUIClip("RewardAnim");
  SetToInit();
  if (fadeGroup) _alphaTween = AlphaTo(fadeGroup, 1, _duration).RealTime();
  _scaleTween = ScaleTo(&Owner(), glm::vec3(1), _duration).Ease(scaleEase).RealTime();
  co_await _scaleTween.Ended();
}

void GameOverRewardItemAnimation::Play(Action<> onComplete) {
  constexpr float kSeconds = 0.4f;
  SetToInit();
  if (fadeGroup) AlphaTo(fadeGroup, 1, kSeconds).RealTime();
  ScaleTo(&Owner(), glm::vec3(1), kSeconds).RealTime().OnComplete(std::move(onComplete));
}

void GameOverRewardItemAnimation::Complete() {
  _scaleTween.Complete();
  _alphaTween.Complete();
  Owner().SetLocalScale(glm::vec3(1));
  if (fadeGroup) fadeGroup->Alpha = 1;
}

}  // namespace TarnGUI
