#include "config/events/OARewardTaskCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"

// ---------------------------------------------------------------- reading

/// The amounts of design files are whole numbers.
static void ReadAmount(const Value& row, OARewardTaskCfgItem& task) {
  task.targetAmount = static_cast<float>(DataUtil::TryGetInt(row, "amt", 0));
}
Ref<OARewardTaskCfgItem> OAFightRwdCfgData::ReadTask(const Value& row) const {
  auto task = New<OAFightRwdTaskCfgItem>();
  ReadAmount(row, *task);
  CfgFields(row).Read("lt", task->limitType).Read("lv", task->limitValue);
  return task;
}
Ref<OARewardTaskCfgItem> OAConsumeRwdCfgData::ReadTask(const Value& row) const {
  auto task = New<OARewardTaskCfgItem>();
  ReadAmount(row, *task);
  return task;
}
Ref<OARewardTaskCfgItem> OARechargeRwdCfgData::ReadTask(const Value& row) const {
  auto task = New<OARewardTaskCfgItem>();
  CfgFields(row).Read("CNY", task->targetAmount_CNY).Read("USD", task->targetAmount_USD);
  return task;
}

void OARewardTaskCfgData::LoadConfig(const std::optional<std::string>& cfgDataContent) {
  _periods.clear();
  CfgRows(ConfigFileName(), cfgDataContent).EachItem([&](const Value& row) {
    auto period = New<OARewardTaskPeriod>();
    period->Read(row);
    for (const Value& fields : CfgFields(row).NeedList("task")) {
      auto task = ReadTask(fields);
      CfgFields(fields).Read("tgt", task->targetType).Read("rwd", task->reward);
      period->taskList.push_back(std::move(task));
    }
    _periods.push_back(std::move(period));
  });
}

// ---------------------------------------------------------------- asking

Ref<OARewardTaskPeriod> OARewardTaskCfgData::GetActivePeriod(DateTime dateTime) const {
  return Tarn::FindActivePeriod(_periods, dateTime);
}
Ref<OARewardTaskPeriod> OARewardTaskCfgData::GetPeriod(int id) const {
  return FindRow(_periods, &OARewardTaskPeriod::id, id);
}
