#pragma once
#include <map>

#include "activities/NewbieEventProfile.h"

/// A new player's victories in a group today: see `TeamCarnivalCfgData`.
class TeamCarnivalProfile : public NewbieEventProfile {
 public:
  void LoadProfile(const Dictionary& record);

  bool HasAnyReward();
  /// Negative once its reward was taken.
  int GetTaskProgress(int taskId);
  void ReceiveTeamCarnivalReward(int taskId);

 private:
  double _updateTime = 0;
  std::map<int, int> _amounts;  // by task, on that day
};
