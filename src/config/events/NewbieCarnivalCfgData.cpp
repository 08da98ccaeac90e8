#include "config/events/NewbieCarnivalCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"

void NewbieCarnivalCfgData::LoadConfig() {
  _tasks.clear();
  _kinds.clear();
  const CfgRows rows("newBieData");
  Duration = DataUtil::TryGetFloat(rows.Root, "h", 0) * 3600;
  rows.Section("task").Each<int>([&](int majorId, const Value& row) {
    auto kind = New<NewbieTaskMajorInfo>();
    kind->majorId = majorId;
    std::string targets, reward, amounts;
    int toPage = 0;
    CfgFields(row)
        .Read("tt", kind->targetType)
        .Read("te", kind->targetExtra)
        .Read("targetAmount", targets)
        .Read("reward", reward)
        .Read("rewardNum", amounts)
        .Read("toPage", toPage);
    _kinds.push_back(std::move(kind));

    const auto byDay = DataUtil::ParseIntList(targets, ','), rewardByDay = DataUtil::ParseIntList(amounts, ',');
    if (rewardByDay.size() < byDay.size()) throw FormatError("Some days have no reward.");
    for (int day = 1; day <= std::ssize(byDay); day++) {
      auto task = New<NewbieTaskCfgDetail>();
      task->combineId = majorId * 1000 + day;
      task->targetAmount = byDay[day - 1];
      task->reward = reward + ":" + std::to_string(rewardByDay[day - 1]);
      task->toPage = toPage;
      _tasks.push_back(std::move(task));
    }
  });

  _boxes.clear();
  CfgRows("newBieSumData").Each<int>([&](int id, const Value& row) {
    auto box = New<NewbieSumRwdTaskCfgDetail>();
    box->id = id;
    CfgFields(row)
        .Read("targetAmount", box->targetAmount)
        .Read("reward", box->reward)
        .Read("rewardNum", box->rewardnum);
    _boxes.push_back(std::move(box));
  });
}

std::vector<Ref<NewbieTaskCfgDetail>> NewbieCarnivalCfgData::GetNewbieTaskList(int dayIdx) const {
  std::vector<Ref<NewbieTaskCfgDetail>> tasks;
  std::ranges::copy_if(_tasks, std::back_inserter(tasks),
                       [=](const auto& task) { return task->combineId % 1000 == dayIdx; });
  return tasks;
}
Ref<NewbieTaskCfgDetail> NewbieCarnivalCfgData::GetNewbieTaskItem(int taskCombineId) const {
  return FindRow(_tasks, &NewbieTaskCfgDetail::combineId, taskCombineId);
}
Ref<NewbieTaskMajorInfo> NewbieCarnivalCfgData::GetNewbieTaskMajorInfo(int majorId) const {
  return FindRow(_kinds, &NewbieTaskMajorInfo::majorId, majorId);
}
