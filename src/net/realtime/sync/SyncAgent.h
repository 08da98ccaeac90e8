#pragma once
#include <algorithm>
#include <array>

#include "engine/net/RoomCodec.h"
#include "net/realtime/sync/OffensiveUnit.h"

class RealtimeParams;

/// A unit that one client moves, and all others show. Those draw it a little in the past, between two states that they
/// know already: so it moves evenly, however the states arrive.
class SyncAgent : public OffensiveUnit, public StateOwner {
 public:
  Ref<RealtimeParams> Params;
  /// Counts the steps since the last frame that lay between two known states.
  int ContinuousExtrapolationTimes = 0;
  bool ShowLog = false;

  void Awake() override;
  void Update() override;
  void WriteState(StateStream& stream) override;
  void ReadState(StateStream& stream, uint32_t sentAt, int senderPing) override;

  /// What every state has.
  struct State {
    uint32_t SentAt = 0;  // by the server's clock, in milliseconds. It wraps: compare by difference
    int Ping = 0;         // the sender's
  };

 protected:
  // ---- what a kind of unit does with its states. The newest one has the index 0.
  virtual void StreamSend(StateStream& stream) = 0;
  /// Reads and keeps a state; false for one that makes no sense.
  virtual bool StreamGet(StateStream& stream, const State& state) = 0;
  virtual State StateAt(int index) const = 0;
  /// Shows the unit between two states: with a `share` of 0 as in the older one, with 1 as in the newer one.
  virtual void Interpolation(int older, int newer, float share) = 0;
  /// There is no newer state: moves the unit towards the last one.
  virtual void Extrapolation() = 0;

  int _timestampCount = 0;  // how many states are known

 private:
  bool IsShown() const;
  void CheckNetworkHealth();
  void UpdateMirrorState();

  // In seconds.
  float _lastInterpolationDelay = 0, _currentInterpolationDelay = 0;
  float _interpolationDelayVelocity = 0;
  uint32_t _lastTimestamp = 0;
};

/// The latest states of a unit, the newest first. A new one takes the place of the oldest.
template <class T, int Capacity>
class StateBuffer {
 public:
  const T& operator[](int index) const { return _states[index]; }
  void Add(const T& state, int& count) {
    std::move_backward(_states.begin(), _states.end() - 1, _states.end());
    _states[0] = state;
    count = std::min(count + 1, Capacity);
  }
  void Remove(int index, int& count) {
    std::move(_states.begin() + index + 1, _states.begin() + count, _states.begin() + index);
    count--;
  }

 private:
  std::array<T, Capacity> _states{};
};
