#pragma once
#include <glm/vec2.hpp>
#include <optional>

#include "engine/tween/Tween.h"

/// Settings for a single run, in place of those of its cell. Without `Loop` it runs once.
struct UnitTweenSettings {
  /// The values at the active and the inactive end, whichever way it runs.
  std::optional<glm::vec2> From, To;
  std::optional<float> Duration, Delay;
  int Loop = 1;
  std::optional<LoopKind> LoopT;
  std::optional<KeyCurve> EaseType;
  /// The run plays by itself. Otherwise it waits at its start until somebody plays it, or a sequence does.
  bool Immediately = false;
};

/// A movement between an inactive and an active value, either way. It goes on while the game is paused.
struct UnitTweenCell {
  glm::vec2 active{0}, deactive{0};
  float duration = 0.2f, delay = 0;
  int loop = 1;
  LoopKind loopType = LoopKind::Restart;
  KeyCurve easeType{{{.Time = 0, .Value = 0}, {.Time = 1, .Value = 1}}};

  /// Ends the run before this one. If that went the opposite way, it jumps to its end, with its callback.
  Tween StartActTween(const Ref<Object>& owner, Action<glm::vec2> setter, Action<> OnFinish = {},
                      const std::optional<UnitTweenSettings>& settings = {});
  Tween StartReverseTween(const Ref<Object>& owner, Action<glm::vec2> setter, Action<> OnFinish = {},
                          const std::optional<UnitTweenSettings>& settings = {});
  void StopTween(bool complete) const;
  /// Calls `onStart` when the last run in this direction begins to move.
  void AddOnStart(bool forward, Action<> onStart) const;

 private:
  Tween Start(const Ref<Object>& owner, bool isForward, Action<glm::vec2> setter, Action<> OnFinish,
              const std::optional<UnitTweenSettings>& settings);

  Tween _forward, _back;
};
