/*
 * Keeps waiting callbacks in one list, which Update walks from front to back. An entry that has
 * run or was cancelled gets the id -1 and stays in its place; entries are erased only at the end
 * of Update, so indices stay valid while callbacks add, cancel or run others. Given ids start at 2
 * and so do not meet the -1.
 */
#include "core/Invoker.h"

#include "engine/object/Clock.h"

namespace Tarn {

void Invoker::Construct() { KeepAcrossScenes(&Owner()); }

int Invoker::InvokeEventWhile(Action<> callback, Func<bool()> cond, int groupId) {
  eventList.push_back({++eventID, groupId, std::move(callback), std::move(cond)});
  return eventID;
}

int Invoker::InvokeDelay(Action<> callback, float delay, int groupId) {
  // The start is captured now: with a delay of 0.5 at 10 seconds, the callback is due once the
  // clock is past 10.5.
  const auto isDue = [=, start = Clock::Game()] { return delay < Clock::Game() - start; };
  return InvokeEventWhile(std::move(callback), isDue, groupId);
}

int Invoker::InvokeDelayRealTime(Action<> callback, float delayRealTime, int groupId) {
  const auto isDue = [=, start = Clock::Real()] { return delayRealTime < Clock::Real() - start; };
  return InvokeEventWhile(std::move(callback), isDue, groupId);
}

bool Invoker::Cancel(int InvokEvent::*key, int value) {
  bool cancelled = false;
  for (InvokEvent& event : eventList) {
    if (event.*key != value) continue;
    // Entries that are over already do not count as cancelled.
    cancelled |= event.id > 0;
    event.id = -1;
  }
  return cancelled;
}
bool Invoker::CancelInvokeEvent(int evtId) { return Cancel(&InvokEvent::id, evtId); }
bool Invoker::CancelInvokeEventByGroupId(int groupId) { return Cancel(&InvokEvent::groupId, groupId); }

bool Invoker::RunNow(int InvokEvent::*key, int value, bool all) {
  bool ran = false;
  // By index, here and in Update: callbacks may add to the list.
  for (size_t i = 0; i < eventList.size() && (all || !ran); i++) {
    if (eventList[i].id < 1 || eventList[i].*key != value) continue;
    if (eventList[i].callback) eventList[i].callback();
    // Marked after the call: an error skips this line and so leaves the entry waiting.
    eventList[i].id = -1;
    ran = true;
  }
  return ran;
}
bool Invoker::ImmediatelyInvokeEvent(int evtId) { return RunNow(&InvokEvent::id, evtId, false); }
bool Invoker::ImmediatelyInvokeEventByGroupId(int groupId) { return RunNow(&InvokEvent::groupId, groupId, true); }

void Invoker::Update() {
  bool ended = false;
  for (size_t i = 0; i < eventList.size(); i++) {
    try {
      // The condition itself stays where it is, even when it adds to the list: no need to hold it for the call.
      if (eventList[i].id > 0 && eventList[i].cond && !eventList[i].cond.Held()->Call()) continue;
      // The id is tested again, since the condition may have cancelled its own entry.
      if (eventList[i].id > 0 && eventList[i].callback) eventList[i].callback();
    } catch (...) {
      Log::CurrentException("A callback of the Invoker failed");
    }
    // Reached after an error too: a condition or callback that throws here is not tried again.
    eventList[i].id = -1;
    ended = true;
  }
  if (ended) std::erase_if(eventList, [](const InvokEvent& event) { return event.id < 0; });
}

}  // namespace Tarn
