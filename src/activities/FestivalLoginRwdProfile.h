#pragma once
#include "engine/type/Value.h"

/// How many days of the festival the player has taken. Each day on which he comes opens the next one.
class FestivalLoginRwdProfile : public Object {
 public:
  void LoadProfile(const Dictionary& record);

  /// The day whose reward is next, from 1 on, and the seconds until the player can take it. The day may lie beyond the
  /// last one; it is -1 without a festival.
  int GetActiveRewardDayIdx(double& timeToWait) const;
  void ReceiveFestivalLoginRwd(int dayIdx);

 private:
  int _festivalId = 0;
  double _lastReceiveTime = 0;
  int _receivedDay = 0;  // the last one
};
