#pragma once
#include "engine/type/Object.h"
#include "engine/type/Value.h"

/// The player's rewards for coming each day. Days that he misses don't count: the next reward waits for him.
class DailySignRwdProfile : public Object {
 public:
  void LoadProfile(const Dictionary& record);

  int RewardScheme() const { return _scheme; }
  /// The day whose reward is next, from 1 on, or else the one that he has taken last.
  int GetCurrentDayIdx(bool& canReceiveToday) const;
  /// The last day whose reward he has taken; 0 before the first.
  int GetReceiveDay() const { return _receivedDay; }
  void ReceiveDailySignRwd(int dayIdx);
  /// A finished scheme gives way to the next one on the next day.
  void TryRefreshRefreshDailySignRwd();

 private:
  int _receivedDay = 0, _scheme = 0;
  double _lastReceiveTime = 0;
};
