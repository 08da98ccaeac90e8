#include "ui/pages/PageTweener.h"

#include "engine/tween/Animate.h"

void VectorPageTweener::PlayForward() { Play(_forward, _reverse, From, To); }
void VectorPageTweener::PlayReverse() { Play(_reverse, _forward, To, From); }

void VectorPageTweener::Play(Tween& run, const Tween& other, glm::vec3 from, glm::vec3 to) {
  if (other.IsPlaying()) other.Complete();
  if (run) return run.Restart();
  run = Animate(this, from, to, Duration, [this](glm::vec3 value) { UpdateValue(value); })
            .Delay(Delay)
            .Ease(Ease)
            .RealTime()
            .Keep()
            .OnComplete([this] { OnFinish(); });
}

PageAlphaTweener::PageAlphaTweener() { From = {0, 0, 0}; }
void PageAlphaTweener::Awake() {
  _canvasGroup = Get<CanvasGroup>();
  UpdateValue(From);
}
void PageAlphaTweener::UpdateValue(glm::vec3 value) {
  if (_canvasGroup) _canvasGroup->Alpha = value.z;
}

PageScaleTweener::PageScaleTweener() { From = glm::vec3(1.1f); }
void PageScaleTweener::Awake() { UpdateValue(From); }
void PageScaleTweener::UpdateValue(glm::vec3 value) { Owner().SetLocalScale(value); }

void PageAnchorPositionTweener::Validate() {
  if (!RectTransform) RectTransform = Get<Box>();
}
void PageAnchorPositionTweener::UpdateValue(glm::vec3 value) {
  if (RectTransform) RectTransform->AnchoredPosition = glm::vec2(value);
}
