#pragma once
#include "engine/tween/Tween.h"

/// What a `Tween` refers to: it knows how far it is, and derived classes show that. Game code uses the handle.
class Motion : public Object {
 public:
  Motion(const Ref<Object>& owner, double duration);

  double Duration;  // of one run
  double Delay = 0;
  int Loops = 1;  // -1: endless
  LoopKind LoopsBy = LoopKind::Restart;
  bool RealTime = false;
  bool Keep = false;
  ::Ease Ease = ::Ease::OutQuad;
  KeyCurve Curve;  // in place of `Ease`, when it has keys
  Action<> OnUpdate, OnStart, OnPlay, OnComplete, OnKill;

  // ---- what the calls of `Tween` do
  void SetDelay(double seconds);
  void Pause();
  void Play();
  void Restart(std::optional<float> delay);
  void Rewind();
  void Complete();
  /// `OnKill` does not run when the owner is gone.
  void Remove();
  /// Logs the error that is being caught, and removes the tween.
  void Fail();
  bool IsPlaying() const;
  Ref<Operation> Ended();
  virtual void WriteStart(const Value& start) = 0;
  virtual void ChangeValues(const Value* start, const Value* end) = 0;

  bool IsMember() const { return _sequence; }
  bool IsOrphan() const { return _hasOwner && !_owner; }
  /// Whether the owner, or the object that has it as a component, has this id.
  bool BelongsTo(int owner) const { return owner != 0 && (_owner.Id() == owner || _ownerObject == owner); }
  /// Called once a frame.
  static void MoveAll();

 protected:
  friend class SequenceMotion;
  enum class State : uint8_t { Plays, Stands, Ended };

  /// `eased` is how far the present run is: 0 at the start, 1 at the end, or beyond.
  virtual void Show(int run, double eased) = 0;
  /// Shows the start, if it is known. The next run of a sequence may go on from where this one has ended.
  virtual void ShowStart(bool goesOn) = 0;
  /// Called just before the tween moves for the first time.
  virtual void ReadStart() {}
  /// `Restart` begins: changed values count from now on.
  virtual void TakeChanges() {}
  virtual void RemoveMembers() {}

  /// Moves to a time since the tween's beginning, the delay included.
  void MoveTo(double time);
  void ToStart(bool goesOn = false);
  void Begin();
  void End(int run);
  double Eased(int run, double t) const {
    if (LoopsBy == LoopKind::BackAndForth && run % 2) t = 1 - t;
    if (!Curve.Keys.empty()) return Curve.At(static_cast<float>(t));
    return Ease == ::Ease::Linear ? t : ::Eased(Ease, static_cast<float>(t));
  }

  /// After a callback: whether nobody has interfered since this turn began.
  bool GoesOn(int turn) const { return turn == _turn && !IsOrphan(); }

  double _time = 0;
  double _delay = 0;  // of this run
  int _turn = 0;      // grows with each call from outside
  State _state = State::Plays;
  bool _fresh = true;  // the first step takes no time: an opening must not begin half-way after a slow frame
  bool _moves = false;
  bool _started = false;
  const bool _hasOwner;
  const Weak<Object> _owner;
  int _ownerObject = 0;  // the id of the owning component's object
  Motion* _sequence = nullptr;
  Ref<Operation> _ended;  // made when somebody waits
};

/// Members are moved by the sequence's own time.
class SequenceMotion : public Motion {
 public:
  explicit SequenceMotion(const Ref<Object>& owner);

  void Append(const Ref<Motion>& member);
  void Join(const Ref<Motion>& member);
  void WriteStart(const Value& start) override;
  void ChangeValues(const Value* start, const Value* end) override;

 protected:
  void Show(int run, double eased) override;
  void ShowStart(bool goesOn) override;
  void RemoveMembers() override;

 private:
  struct Member {
    double Begin;
    Ref<Motion> Held;
  };

  template <class F>
  void ForEachMember(bool isBack, F f);
  void MoveMembers(double time);
  void MembersToStart(bool goesOn);

  std::vector<Member> _members;  // by the time when they begin
  double _lastBegin = 0;
  double _now = 0;
  int _run = 0;
};
