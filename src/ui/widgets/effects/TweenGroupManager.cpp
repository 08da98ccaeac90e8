#include "ui/widgets/effects/TweenGroupManager.h"

#include "engine/tween/TweenAnimation.h"

void TweenGroupManager::Awake() { Init(); }

void TweenGroupManager::Init() {
  sequence = Sequence::Create(this);
  sequence.Keep().OnComplete(Action<>(this, &TweenGroupManager::Finish)).Pause();
  for (const auto& animation : Owner().GetAllInChildren<TweenAnimation>()) {
    animation->AutoPlay = false;
    inQueue ? sequence.Append(animation->GetTween()) : sequence.Join(animation->GetTween());
  }
}

void TweenGroupManager::Play() { sequence.Play(); }
void TweenGroupManager::Pause() { sequence.Pause(); }
void TweenGroupManager::Kill(bool complete) { sequence.Kill(complete); }

void TweenGroupManager::Finish() {
  if (const auto callback = std::exchange(onComplete, {})) callback();
  if (!autoDestroy) return;
  sequence.Kill();
  DestroyNow(Ref<SceneObject>(&Owner()));
}
