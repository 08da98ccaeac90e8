#pragma once
#include <map>

#include "engine/type/Value.h"

/// A new player's victories in a group today: see `TeamCarnivalCfgData`.
class TeamCarnivalProfile : public Object {
 public:
  void LoadProfile(const Dictionary& record);

  double RegisterTime = 0;  // of the player, in seconds since 1970
  bool IsOutOfDate() const;

  bool HasAnyReward();
  /// Negative once its reward was taken.
  int GetTaskProgress(int taskId);
  void ReceiveTeamCarnivalReward(int taskId);

 private:
  double _end = 0;
  double _updateTime = 0;
  std::map<int, int> _amounts;  // by task, on that day
};
