/*
 * Passes the calls of game code on to the Motion behind a handle. They go through Live, or the
 * bool made from it, so a handle whose tween or owner is gone does nothing. Settings go through
 * Set and reach members of sequences too; Pause, Play, Restart, Rewind and Complete go through
 * Control, which leaves members alone and ends a tween whose callback throws. Sequence is the same
 * handle around a SequenceMotion.
 */
#include "engine/tween/Tween.h"

#include "engine/tween/Motion.h"

Tween::Tween(const Ref<Motion>& motion) : _motion(motion) {}

Ref<Motion> Tween::Live() const { return _motion && !_motion->IsOrphan() ? _motion : nullptr; }

// ---------------------------------------------------------------- settings

template <class F>
Tween Tween::Set(F change) const {
  if (const auto motion = Live()) change(*motion);
  return *this;
}

Tween Tween::Ease(::Ease ease) const {
  return Set([=](Motion& motion) {
    motion.Ease = ease;
    // Keys left from an earlier curve would win over the ease.
    motion.Curve.Keys.clear();
  });
}
Tween Tween::Ease(KeyCurve curve) const {
  return Set([&](Motion& motion) { motion.Curve = std::move(curve); });
}
Tween Tween::Delay(float seconds) const {
  return Set([=](Motion& motion) { motion.SetDelay(seconds); });
}
Tween Tween::Loops(int count, LoopKind kind) const {
  return Set([=](Motion& motion) {
    // 0 counts as one run; -1 passes through as endless.
    motion.Loops = count == 0 ? 1 : count;
    motion.LoopsBy = kind;
  });
}
Tween Tween::RealTime() const {
  return Set([](Motion& motion) { motion.RealTime = true; });
}
Tween Tween::Keep() const {
  return Set([](Motion& motion) { motion.Keep = true; });
}
Tween Tween::From(const Value& start) const {
  return Set([&](Motion& motion) { motion.WriteStart(start); });
}
Tween Tween::OnStart(Action<> callback) const {
  return Set([&](Motion& motion) { motion.OnStart = std::move(callback); });
}
Tween Tween::OnPlay(Action<> callback) const {
  return Set([&](Motion& motion) { motion.OnPlay = std::move(callback); });
}
Tween Tween::OnUpdate(Action<> callback) const {
  return Set([&](Motion& motion) { motion.OnUpdate = std::move(callback); });
}
Tween Tween::OnComplete(Action<> callback) const {
  return Set([&](Motion& motion) { motion.OnComplete = std::move(callback); });
}
Tween Tween::OnKill(Action<> callback) const {
  return Set([&](Motion& motion) { motion.OnKill = std::move(callback); });
}

// ---------------------------------------------------------------- control

template <class F>
void Tween::Control(F call) const {
  const auto kept = Live();  // a callback may replace this handle
  if (!kept || kept->IsMember()) return;
  try {
    call(*kept);
  } catch (...) {
    kept->Fail();
  }
}

void Tween::Pause() const {
  Control([](Motion& motion) { motion.Pause(); });
}
void Tween::Play() const {
  Control([](Motion& motion) { motion.Play(); });
}
void Tween::Restart(std::optional<float> delay) const {
  Control([=](Motion& motion) { motion.Restart(delay); });
}
void Tween::Rewind() const {
  Control([](Motion& motion) { motion.Rewind(); });
}
void Tween::Complete() const {
  Control([](Motion& motion) { motion.Complete(); });
}
void Tween::Kill(bool completeFirst) const {
  // Held before Complete, since OnComplete may replace this handle and the end may remove the
  // tween. Complete skips a member of a sequence, but Remove takes it.
  const auto kept = Live();
  if (completeFirst) Complete();
  if (kept) kept->Remove();
}
bool Tween::IsPlaying() const { return *this && _motion->IsPlaying(); }
void Tween::ChangeStart(const Value& start) const {
  if (*this) _motion->ChangeValues(&start, nullptr);
}
void Tween::ChangeValues(const Value& start, const Value& end) const {
  if (*this) _motion->ChangeValues(&start, &end);
}
Ref<Operation> Tween::Ended() const { return *this ? _motion->Ended() : nullptr; }

// ---------------------------------------------------------------- sequences

Sequence Sequence::Create(const Ref<Object>& owner) {
  Sequence sequence;
  sequence._motion = New<SequenceMotion>(owner);
  return sequence;
}

Sequence Sequence::Append(const Tween& tween) const {
  // The cast holds because only Create fills a Sequence's handle, with a SequenceMotion.
  if (const auto member = tween.Live(); *this && member) static_cast<SequenceMotion&>(*_motion).Append(member);
  return *this;
}
Sequence Sequence::Join(const Tween& tween) const {
  if (const auto member = tween.Live(); *this && member) static_cast<SequenceMotion&>(*_motion).Join(member);
  return *this;
}
Sequence Sequence::AppendCallback(Action<> callback) const {
  if (!*this) return *this;
  // An empty sequence with a Duration of 0 ends in its first step, and so calls OnComplete when
  // the outer one gets there. Without an owner it can't be orphaned.
  const auto moment = New<SequenceMotion>(nullptr);
  moment->OnComplete = std::move(callback);
  return Append(Tween(moment));
}
Sequence Sequence::AppendDelay(float seconds) const {
  // Only the length grows: after a 1 s tween, a delay of 0.5 makes the next Append begin at 1.5,
  // while a Join still begins with that tween at 0.
  if (*this) _motion->Duration += seconds;
  return *this;
}
