/*
 * Moves the playing tweens once a frame and carries each through delay, start, runs, end and
 * removal. MoveAll walks one shared line and gives free tweens their new time through MoveTo,
 * which calls Begin, Show and End; members of a sequence get their time from the sequence instead.
 * A callback may pause, restart or remove the tween that is calling it, so such calls raise _turn,
 * and a step checks it through GoesOn before it continues.
 */
#include "engine/tween/Motion.h"

#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Tasks.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

using Tasks::kRounding;

/// All tweens in the order in which they were made, members of sequences too.
static std::vector<Ref<Motion>>& Line() {
  static auto* line = new std::vector<Ref<Motion>>;  // never destroyed: what callbacks hold must not end after `main`
  return *line;
}
static bool someAreGone = false;  // from the line, and not yet taken out
static const bool motionJoined = (Frame::Join(Frame::Place::Tweens, &Motion::MoveAll), true);

Motion::Motion(const Ref<Object>& owner, double duration)
    : Duration(duration), _hasOwner(owner.Id() != 0), _owner(owner) {
  if (const auto component = owner.As<Component>()) _ownerObject = component->Owner().Id();
  Line().push_back(this);
}

// ---------------------------------------------------------------- the frame's turn

void Motion::MoveAll() {
  const double game = Clock::Frame(), real = Clock::UnscaledFrame();
  auto& line = Line();
  const size_t count = line.size();  // those that are made meanwhile begin in the next frame
  for (size_t i = 0; i < count;) {
    // One try covers many tweens: when one throws, i still points at it, so it alone is failed and
    // the walk goes on behind it.
    try {
      for (; i < count; i++) {
        Motion& motion = *line[i];
        if (motion.IsOrphan()) motion.Remove();
        if (motion._state != State::Plays || motion._sequence || motion.Destroyed()) continue;
        const double passed = motion.RealTime ? real : game;
        motion.MoveTo(std::exchange(motion._fresh, false) ? motion._time : motion._time + passed);
      }
    } catch (...) {
      line[i++]->Fail();
    }
  }
  if (!std::exchange(someAreGone, false)) return;
  // What removed tweens hold is destroyed once the list is whole again, since it may reach for tweens.
  const auto gone = std::ranges::stable_partition(line, [](const Ref<Motion>& motion) { return bool(motion); });
  const std::vector<Ref<Motion>> removed(std::make_move_iterator(gone.begin()), std::make_move_iterator(gone.end()));
  line.erase(gone.begin(), gone.end());
}

// Splits the time after the delay into a run and the way within it. With a delay of 0.5, a
// Duration of 2 and 3 loops, time 3 gives moved 2.5 and runs 1.25: run 1 at 0.25.
void Motion::MoveTo(double time) {
  const bool isBack = time < _time;
  _time = time;
  _state = State::Plays;
  const double moved = time - _delay;
  if (moved < -kRounding) {
    // A sequence that runs back can carry a member to before its delay. The start is shown once,
    // and the member begins again on the way forward.
    if (isBack && std::exchange(_moves, false)) Show(0, 0);
    return;
  }
  const int turn = _turn;
  if (!_moves) {
    Begin();
    if (!GoesOn(turn)) return;
  }

  // A Duration of 0 or less ends here, before anything divides by it; an endless tween ends by
  // itself only in this way, with run 0.
  if (Duration <= 0 || (Loops > 0 && moved + kRounding >= Duration * Loops)) return End(std::max(Loops, 1) - 1);
  const double runs = std::max(moved / Duration, 0.0);
  const int run = runs < 1 ? 0 : static_cast<int>(runs);
  Show(run, Eased(run, runs - run));
  if (OnUpdate && GoesOn(turn)) OnUpdate();
}

// _started stays set, so ReadStart and OnStart come once in a tween's life, while OnPlay comes
// each time _moves was cleared.
void Motion::Begin() {
  const int turn = _turn;
  _moves = true;
  if (!std::exchange(_started, true)) {
    ReadStart();
    if (OnStart) OnStart();
  }
  if (OnPlay && GoesOn(turn)) OnPlay();
}

void Motion::End(int run) {
  const int turn = _turn;
  _time = _delay + Duration * (run + 1);
  Show(run, Eased(run, 1));
  if (OnUpdate && GoesOn(turn)) OnUpdate();
  if (!GoesOn(turn)) return;

  // Set before OnComplete, so that the callback can restart the tween; that raises _turn, and the
  // removal below is skipped.
  _state = State::Ended;
  if (_ended) std::exchange(_ended, nullptr)->Done = true;
  if (OnComplete) OnComplete();
  if (GoesOn(turn) && !Keep && !_sequence) Remove();
}

// ---------------------------------------------------------------- calls from outside

void Motion::SetDelay(double seconds) {
  Delay = seconds;
  if (!_moves) _delay = seconds;
}

// The raised _turn breaks off a step under way, and the cleared _moves lets OnPlay run again
// later.
void Motion::Pause() {
  if (_state != State::Plays) return;
  _turn++;
  _state = State::Stands;
  _moves = false;
}
void Motion::Play() {
  if (_state == State::Stands) _state = State::Plays;
}

void Motion::Restart(std::optional<float> delay) {
  _turn++;
  TakeChanges();
  _delay = delay ? *delay : Delay;
  ToStart();
}
void Motion::Rewind() {
  _turn++;
  ToStart();
  _state = State::Stands;
}
void Motion::ToStart(bool goesOn) {
  _time = 0;
  _state = State::Plays;
  _fresh = true;
  _moves = false;
  ShowStart(goesOn);
}

void Motion::Complete() {
  // An ended tween's time lies on the border to the next run, so half a Duration is taken off:
  // with a Duration of 2, an endless tween that ended run 1 has moved 4, and (4 - 1) / 2 gives run
  // 1, not 2.
  const double moved = std::max(_time - _delay - (_state == State::Ended ? Duration / 2 : 0), 0.0);
  const int present = Duration > 0 ? static_cast<int>(moved / Duration) : 0;
  const int last = Loops > 0 ? Loops - 1 : present;
  if (_state == State::Ended) return Show(last, Eased(last, 1));
  const int turn = ++_turn;
  if (!_moves) Begin();
  if (GoesOn(turn)) End(last);
}

void Motion::Remove() {
  if (Destroyed()) return;
  _turn++;
  // Marked before any callback runs, so that a Remove from within OnKill, or from Fail below,
  // returns at once.
  MarkDestroyed();
  someAreGone = true;
  if (_ended) std::exchange(_ended, nullptr)->Done = true;
  RemoveMembers();
  if (!OnKill || IsOrphan()) return;
  try {
    OnKill();
  } catch (...) {
    Fail();
  }
}

void Motion::Fail() {
  const auto owner = _owner.Get();
  Log::CurrentException("A tween" + (owner ? " of " + std::string(TypeOf(*owner).Name) : ""));
  Remove();
}

bool Motion::IsPlaying() const { return _state == State::Plays && (!_sequence || _sequence->IsPlaying()); }

Ref<Operation> Motion::Ended() {
  if (_state == State::Ended) return nullptr;
  if (!_ended) _ended = New<Operation>();
  return _ended;
}

// ---------------------------------------------------------------- sequences

SequenceMotion::SequenceMotion(const Ref<Object>& owner) : Motion(owner, 0) { Ease = ::Ease::Linear; }

void SequenceMotion::Append(const Ref<Motion>& member) {
  _lastBegin = Duration;
  Join(member);
}
void SequenceMotion::Join(const Ref<Motion>& member) {
  for (const Motion* at = this; at; at = at->_sequence) {
    if (at == member.Get()) throw ArgumentError("A sequence can't be a part of itself.");
  }
  member->_sequence = this;
  member->_time = 0;
  member->_state = State::Plays;
  member->_moves = false;
  member->Loops = std::max(member->Loops, 1);
  _members.push_back({_lastBegin, member});
  // Appending 1 s and then 2 s with a delay of 0.5 gives begins of 0 and 1 and a Duration of 3.5;
  // joining 4 s then also begins at 1 and makes it 5.
  Duration = std::max(Duration, _lastBegin + member->_delay + member->Duration * member->Loops);
}

/// Calls `f` for the members that are still there. An error ends its member only.
template <class F>
void SequenceMotion::ForEachMember(bool isBack, F f) {
  const int turn = _turn;
  for (size_t i = 0; i < _members.size() && turn == _turn; i++) {
    const auto [begin, member] = _members[isBack ? _members.size() - 1 - i : i];
    // A member that has since joined another sequence follows that one.
    if (!member || member->_sequence != this) continue;
    if (member->IsOrphan()) {
      member->Remove();
      continue;
    }
    try {
      f(*member, begin);
    } catch (...) {
      member->Fail();
    }
  }
}

void SequenceMotion::MoveMembers(double time) {
  const bool isBack = time < std::exchange(_now, time);
  ForEachMember(isBack, [&](Motion& member, double begin) {
    // A member at or past its end is left alone, since MoveTo would end it again and repeat
    // OnComplete. Only when the sequence has itself ended, and Complete shows that end anew, is
    // the member's last value written again.
    const bool hasEnded = member._state == State::Ended && time - begin + kRounding >= member._time;
    if (!hasEnded) return member.MoveTo(time - begin);
    if (_state == State::Ended) member.Complete();
  });
}

void SequenceMotion::Show(int run, double eased) {
  // Runs that a slow frame skipped are played to their end first. With BackAndForth an odd run
  // ends at 0, and members aren't reset, as the next run sets out from there.
  for (; _run < run; _run++) {
    const bool returns = LoopsBy == LoopKind::BackAndForth;
    MoveMembers(returns && _run % 2 ? 0 : Duration);
    if (!returns) MembersToStart(LoopsBy == LoopKind::Incremental);
  }
  MoveMembers(eased * Duration);
}
void SequenceMotion::ShowStart(bool goesOn) {
  _run = 0;
  MembersToStart(goesOn);
}
void SequenceMotion::MembersToStart(bool goesOn) {
  _now = 0;
  // From the last member to the first, so that the earliest start of a value stands.
  ForEachMember(true, [=](Motion& member, double) { member.ToStart(goesOn); });
}

void SequenceMotion::RemoveMembers() {
  for (const auto& [begin, member] : std::exchange(_members, {})) {
    if (member && member->_sequence == this) member->Remove();
  }
}

void SequenceMotion::WriteStart(const Value&) { throw ArgumentError("A sequence has no start of its own to set."); }
void SequenceMotion::ChangeValues(const Value*, const Value*) {
  throw ArgumentError("A sequence has no values of its own to change.");
}

// ---------------------------------------------------------------- the tweens of one owner

static std::vector<Ref<Motion>> All(const Ref<Object>& owner) {
  std::vector<Ref<Motion>> all;
  std::ranges::copy_if(Line(), std::back_inserter(all),
                       [&](const Ref<Motion>& motion) { return motion && motion->BelongsTo(owner.Id()); });
  return all;
}

void KillTweens(const Ref<Object>& owner) {
  // All returns a copy, since OnKill may make new tweens and lengthen the line.
  for (const auto& motion : All(owner)) motion->Remove();
}
bool IsTweening(const Ref<Object>& owner) {
  return std::ranges::any_of(All(owner), [](const auto& motion) { return motion->IsPlaying(); });
}
void KillAllTweens() {
  const auto all = Line();
  for (const auto& motion : all) motion->Remove();
}
