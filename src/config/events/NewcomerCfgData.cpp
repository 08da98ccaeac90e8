#include "config/events/NewcomerCfgData.h"

#include "activities/GrowFundProfile.h"
#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"
#include "config/tasks/RewardTaskState.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"

// ---------------------------------------------------------------- the team carnival

void TeamCarnivalCfgData::LoadConfig() {
  taskList.clear();
  const CfgRows rows("teamCarnival");
  Duration = DataUtil::TryGetFloat(rows.Root, "h", 0) * 3600;
  rows.Section("task").Each<int>([&](int id, const Value& row) {
    const auto task = New<TeamCarnivalTaskCfgDetail>();
    task->id = id;
    CfgFields(row)
        .Read("tt", task->targetType)
        .Read("te", task->targetExtra)
        .Read("ta", task->targetAmount)
        .Read("rwd", task->reward);
    taskList.push_back(task);
  });
}
Ref<TeamCarnivalTaskCfgDetail> TeamCarnivalCfgData::GetTaskDetail(int taskId) const {
  return FindRow(taskList, &TeamCarnivalTaskCfgDetail::id, taskId);
}

// ---------------------------------------------------------------- the fund

void GrowFundCfgData::LoadConfig() {
  const CfgRows rows("growFund");
  if (!rows) return;
  taskList.clear();
  Duration = DataUtil::TryGetFloat(rows.Root, "h", 0) * 3600;
  const CfgFields fields(rows.Root);
  fields.Read("tgt_CNY", target_CNY).Read("tgt_USD", target_USD);
  for (const Value& row : fields.NeedList("task")) {
    const auto task = New<OARewardTaskCfgItem>();
    CfgFields(row).Read("tgt", task->targetType).Read("amt", task->targetAmount).Read("rwd", task->reward);
    taskList.push_back(task);
  }
}

float GrowFundCfgData::GetTargetAmount() const { return GetTargetAmount(ProfileUtils::GetCurrencySymbol()); }
float GrowFundCfgData::GetTargetAmount(CurrencySymbol currency) const {
  return currency == CurrencySymbol::USD ? target_USD : target_CNY;
}
Ref<OARewardTaskCfgItem> GrowFundCfgData::GetTask(int taskIdx) const {
  return taskIdx < 0 || taskIdx >= std::ssize(taskList) ? nullptr : taskList[taskIdx];
}
bool GrowFundCfgData::IsHaveCanReceive() const {
  int level;
  for (int i = 0; i < std::ssize(taskList); i++) {
    if (ProfileMgr::Get<GrowFundProfile>()->GetTaskState(i, level) == Tarn::RewardTaskState::CanReceive) return true;
  }
  return false;
}
