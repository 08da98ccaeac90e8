#include "config/events/MedalOfHonorCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"

void MedalOfHonorCfgData::LoadConfig() {
  _tasks.clear();
  const CfgRows rows("medalOfHonor");
  Duration = DataUtil::TryGetFloat(rows.Root, "h", 0) * 3600;
  rows.Section("task").Each<int>([&](int id, const Value& row) {
    auto task = New<MedalOfHonorTaskCfgDetail>();
    task->id = id;
    CfgFields(row).Read("ta", task->targetAmount).Read("rwd", task->reward);
    _tasks.push_back(std::move(task));
  });
}

Ref<MedalOfHonorTaskCfgDetail> MedalOfHonorCfgData::GetTaskDetail(int taskId) const {
  return FindRow(_tasks, &MedalOfHonorTaskCfgDetail::id, taskId);
}
