/*
 * Builds the daily tasks from two sources joined by id: the given text holds the rules, and a
 * separate file holds icon and redirect.
 */
#include "config/tasks/DailyTaskCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/data/Find.h"

void DailyTaskCfgData::Load(const std::string& cfgDataContent) {
  _tasks.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent), looks("dailyTaskUI");
  // The old tasks are already gone here, so a failed load leaves none.
  if (!rows) return;
  rows.Each<int>([&](int id, const Value& row) {
    const auto task = New<DailyTaskCfgDetail>();
    CfgFields(row)
        .Read("sc", task->score)
        .Read("tt", task->taskType)
        .Read("te", task->targetExtra)
        .Read("ta", task->targetAmount)
        .Read("lev", task->level)
        .Read("rwd", task->reward);
    const Dictionary& look = looks.Root[std::to_string(id)].Entries();
    task->redirect = look.GetInt("redir");
    task->iconId = look.GetInt("icon");
    _tasks[id] = task;
  });
}

Ref<DailyTaskCfgDetail> DailyTaskCfgData::GetDailyTaskCfgDetail(int id) const { return Find(_tasks, id); }
std::vector<int> DailyTaskCfgData::GetTaskIds(int level) const {
  std::vector<int> ids;
  for (const auto& [id, task] : _tasks) {
    // Level 5 gets tasks of level 5 and below, in ascending id order because the map is sorted.
    if (task->level <= level) ids.push_back(id);
  }
  return ids;
}
