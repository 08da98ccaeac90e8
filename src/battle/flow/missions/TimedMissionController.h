#pragma once
#include "battle/flow/missions/OfflineMissionController.h"

/// The base of modes that last no longer than their time.
class TimedMissionController : public OfflineMissionController {
 public:
  void Update() override;

 protected:
  void StartClock(int seconds);
  /// Shows the time on the mode's panel, once a second.
  virtual void ShowTime(float time) = 0;
  /// Warns the player during the last half minute.
  virtual void WarnOfEnd(float lastTime, float time);
  virtual void OnTimeOut();

 private:
  float lastGameTime = -1;  // as it is shown
};
