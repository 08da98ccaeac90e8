#pragma once
#include "core/MonoSingleton.h"

/// Counts the events that are sent, and can have them go out at the end of their frame.
class RealtimeClientHandler : public MonoSingleton<RealtimeClientHandler> {
 public:
  bool SendEventImmediately = false;

  /// One more event waits to go out.
  void Dispatch() { _dispatchCount++; }
  void LateUpdate() override;

 private:
  int _dispatchCount = 0;
};
