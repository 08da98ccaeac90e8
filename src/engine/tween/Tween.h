#pragma once
#include <cstdint>
#include <optional>

#include "engine/object/Ease.h"
#include "engine/object/KeyCurve.h"
#include "engine/object/Operation.h"
#include "engine/type/Func.h"
#include "engine/type/Value.h"

class Motion;

/// What a tween does after its first run: begins anew, runs back, or goes on from where it is.
enum class LoopKind : uint8_t { Restart, BackAndForth, Incremental };

/// A value on its way from a start to an end. `Animate` and the shortcuts beside it make them:
///   MoveTo(object, {0, 10, 0}, 0.5f).Ease(Ease::OutBack).OnComplete({this, &MainPage::Opened});
/// It plays by itself, and is gone at its end, or with its owner; then this handle is empty, and calls do nothing.
class Tween {
 public:
  Tween() = default;
  explicit Tween(const Ref<Motion>& motion);
  explicit operator bool() const { return bool(Live()); }

  // ---- settings; each returns the same tween
  /// `OutQuad`, unless another one or a curve is set. A curve may swing beyond 0 and 1, and end anywhere.
  Tween Ease(::Ease ease) const;
  Tween Ease(KeyCurve curve) const;
  /// Before the first run only.
  Tween Delay(float seconds) const;
  /// -1: endlessly.
  Tween Loops(int count, LoopKind kind = LoopKind::Restart) const;
  /// It goes on while the game is paused.
  Tween RealTime() const;
  /// It outlives its end, to be restarted.
  Tween Keep() const;
  /// Writes this value at once, and makes the present one the end.
  Tween From(const Value& start) const;

  /// When it first begins to move.
  Tween OnStart(Action<> callback) const;
  /// Each time it begins to move: after the delay, and after a pause.
  Tween OnPlay(Action<> callback) const;
  Tween OnUpdate(Action<> callback) const;
  Tween OnComplete(Action<> callback) const;
  /// When it is removed, unless its owner is gone.
  Tween OnKill(Action<> callback) const;

  // ---- while it runs. The members of a sequence follow the sequence: they can only be killed.
  void Pause() const;
  void Play() const;
  /// Writes the start at once; then the delay and all loops come again. Another delay holds for this run.
  void Restart(std::optional<float> delay = {}) const;
  /// Writes the start and stands still.
  void Rewind() const;
  /// Jumps to the end; an endless one to the end of the present run. `OnComplete` runs inside the call.
  void Complete() const;
  void Kill(bool completeFirst = false) const;
  /// Also during the delay.
  bool IsPlaying() const;
  /// From the next `Restart` on.
  void ChangeStart(const Value& start) const;
  void ChangeValues(const Value& start, const Value& end) const;
  /// Done when it has completed or is removed; to be awaited.
  Ref<Operation> Ended() const;

 protected:
  friend class Sequence;
  /// None when the tween or its owner is gone: there is nothing left to write to then.
  Ref<Motion> Live() const;
  template <class F>
  Tween Set(F change) const;
  /// An error that a callback throws ends this tween only.
  template <class F>
  void Control(F call) const;

  Ref<Motion> _motion;
};

/// Several tweens as one. They run on its clock, with their own delays, loops and callbacks.
class Sequence : public Tween {
 public:
  /// An empty handle; `Create` makes a sequence.
  Sequence() = default;
  static Sequence Create(const Ref<Object>& owner);

  /// After everything so far. An empty handle is ignored. Set delay and loops before; an endless tween runs once.
  Sequence Append(const Tween& tween) const;
  /// Together with what was appended last.
  Sequence Join(const Tween& tween) const;
  Sequence AppendCallback(Action<> callback) const;
  Sequence AppendDelay(float seconds) const;
};

// For the tweens of an object and its components, or of one component.
void KillTweens(const Ref<Object>& owner);
bool IsTweening(const Ref<Object>& owner);
/// Before a change of scene.
void KillAllTweens();
