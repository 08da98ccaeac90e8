#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// A number of medal points, and what it gives.
class MedalOfHonorTaskCfgDetail : public Object {
 public:
  int id = 0;
  int targetAmount = 0;
  std::string reward;  // "FJ_108:1"
};

/// The event for new players who win medals.
class MedalOfHonorCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  float Duration = 0;  // in seconds
  const std::vector<Ref<MedalOfHonorTaskCfgDetail>>& GetTaskList() const { return _tasks; }
  /// None when there is no such task.
  Ref<MedalOfHonorTaskCfgDetail> GetTaskDetail(int taskId) const;

 private:
  std::vector<Ref<MedalOfHonorTaskCfgDetail>> _tasks;
};
