#pragma once
#include "engine/type/Value.h"

enum class DailyPeriodRwdState { TimeNotArrived = 0, CanReceive = 1, Received = 2, Passed = 3 };

/// Which gifts of today's hours the player has taken: see `DailyPeriodRwdCfgData`.
class DailyPeriodRwdProfile : public Object {
 public:
  void LoadProfile(const Dictionary& record);

  DailyPeriodRwdState GetPeriodState(int periodId) const;
  void ReceiveDailyPeriodRwd(int periodId);

 private:
  double _lastReceiveTime = 0;
  int _received = 0;  // a bit for each id, on that day
};
