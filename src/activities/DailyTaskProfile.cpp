#include "activities/DailyTaskProfile.h"

#include "activities/data/tasks/DailyTaskCfgData.h"
#include "config/CfgDataCollection.h"
#include "core/data/Find.h"
#include "engine/asset/Json.h"

DailyTaskState DailyTaskRecordDetail::GetTaskState() const {
  if (receiveTime > 0) return DailyTaskState::Timing;
  return current >= targetAmount ? DailyTaskState::WaitReceive : DailyTaskState::ToBeDone;
}

void DailyTaskProfile::Load(const std::string& jsonContent) {
  _slots.clear();
  const Value record = Json::Parse(jsonContent);
  for (const auto& [slotId, slot] : ReadNumbered<Dictionary>(record["slots"])) {
    const auto task = New<DailyTaskRecordDetail>();
    task->id = slot.GetInt("id");
    task->current = slot.GetInt("cur");
    task->receiveTime = slot.GetDouble("rcv");
    const auto row = CfgDataCollection::GetDailyTaskCfgData()->GetDailyTaskCfgDetail(task->id);
    if (!row) continue;
    task->targetAmount = row->targetAmount;
    task->score = row->score;
    _slots[slotId] = task;
  }
}

Ref<DailyTaskRecordDetail> DailyTaskProfile::GetDailyTaskRecordDetail(int slotId) const { return Find(_slots, slotId); }
