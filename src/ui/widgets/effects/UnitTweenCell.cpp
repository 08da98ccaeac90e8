/*
 * Runs one value between two ends, in either direction, with one stored tween for each. Both
 * public starts go through Start, which ends earlier runs before it builds the new one.
 */
#include "ui/widgets/effects/UnitTweenCell.h"

#include "engine/tween/Animate.h"

Tween UnitTweenCell::StartActTween(const Ref<Object>& owner, Action<glm::vec2> setter, Action<> OnFinish,
                                   const std::optional<UnitTweenSettings>& settings) {
  return Start(owner, true, std::move(setter), std::move(OnFinish), settings);
}
Tween UnitTweenCell::StartReverseTween(const Ref<Object>& owner, Action<glm::vec2> setter, Action<> OnFinish,
                                       const std::optional<UnitTweenSettings>& settings) {
  return Start(owner, false, std::move(setter), std::move(OnFinish), settings);
}

Tween UnitTweenCell::Start(const Ref<Object>& owner, bool isForward, Action<glm::vec2> setter, Action<> OnFinish,
                           const std::optional<UnitTweenSettings>& settings) {
  const Tween opposite = isForward ? _back : _forward;
  // Completing first makes the opposite run's last value and callback arrive before the new run
  // begins.
  if (opposite.IsPlaying()) opposite.Complete();
  Tween& own = isForward ? _forward : _back;
  own.Kill();

  // `Loop` is not optional, so the cell's `loop` counts only when no settings are given at all.
  const UnitTweenSettings run = settings.value_or(UnitTweenSettings{.Loop = loop});
  // `To` replaces the inactive end: with ends 0 and 1 and `To` at 0.5, forward runs from 0.5 to 1
  // and back from 1 to 0.5.
  glm::vec2 from = run.To.value_or(deactive), to = run.From.value_or(active);
  if (!isForward) std::swap(from, to);
  own = Animate(owner, from, to, run.Duration.value_or(duration), std::move(setter))
            .Delay(run.Delay.value_or(delay))
            .Loops(run.Loop, run.LoopT.value_or(loopType))
            .Ease(run.EaseType.value_or(easeType))
            .RealTime()
            .OnComplete(std::move(OnFinish));
  if (!run.Immediately) own.Pause();
  return own;
}

void UnitTweenCell::AddOnStart(bool forward, Action<> onStart) const {
  (forward ? _forward : _back).OnStart(std::move(onStart));
}
void UnitTweenCell::StopTween(bool complete) const {
  for (const Tween& tween : {_forward, _back}) {
    if (tween.IsPlaying()) tween.Kill(complete);
  }
}
