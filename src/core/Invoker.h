#pragma once
#include <vector>

#include "core/MonoSingleton.h"

namespace Tarn {

/// One callback that waits for its condition.
struct InvokEvent {
  int id;  // -1 once it has run or was cancelled
  int groupId;
  Action<> callback;
  Func<bool()> cond;
};

/// Runs callbacks later: each once, in the first frame in which its condition holds. They can be cancelled or run at
/// once by the id that they were given, or by a group that the caller chose; 0 stands for no group.
///   Invoker::Inst()->InvokeDelay(Action<>(this, &MainPage::ShowReward), 0.5f, GroupId);
class Invoker : public MonoSingletonAC<Invoker> {
 public:
  int InvokeEventWhile(Action<> callback, Func<bool()> cond, int groupId = 0);
  /// As soon as more than `delay` seconds of game time have passed: never in the same frame, and late while the game is
  /// paused.
  int InvokeDelay(Action<> callback, float delay, int groupId = 0);
  int InvokeDelayRealTime(Action<> callback, float delayRealTime, int groupId = 0);

  // These give false when nothing of this id or group was waiting.
  bool CancelInvokeEvent(int evtId);
  bool CancelInvokeEventByGroupId(int groupId);
  /// Runs a callback without regard to its condition. An error reaches the caller, and the callback goes on waiting.
  bool ImmediatelyInvokeEvent(int evtId);
  bool ImmediatelyInvokeEventByGroupId(int groupId);

  void Update() override;

 protected:
  void Construct() override;

 private:
  bool Cancel(int InvokEvent::*key, int value);
  bool RunNow(int InvokEvent::*key, int value, bool all);

  std::vector<InvokEvent> eventList;  // in the order in which they came
  int eventID = 1;                    // the last one given
};

}  // namespace Tarn
