#include "activities/DailyTaskProfile.h"

#include "config/CfgDataCollection.h"
#include "config/tasks/DailyTaskCfgData.h"
#include "core/data/Find.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "platform/GAHelper.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

using Tarn::TimeManager;

DailyTaskState DailyTaskRecordDetail::GetTaskState() const {
  if (receiveTime > 0) return DailyTaskState::Timing;
  return current >= targetAmount ? DailyTaskState::WaitReceive : DailyTaskState::ToBeDone;
}

void DailyTaskProfile::Load(const std::string& jsonContent) {
  _slots.clear();
  const Value record = Json::Parse(jsonContent);
  _lastRefresh = TimeManager::CheckTime(record.Entries().GetDouble("tm"));
  for (const auto& [slotId, slot] : ReadNumbered<Dictionary>(record["slots"])) {
    const auto task = New<DailyTaskRecordDetail>();
    task->id = slot.GetInt("id");
    task->current = slot.GetInt("cur");
    task->receiveTime = slot.GetDouble("rcv");
    const auto row = CfgDataCollection::Get<DailyTaskCfgData>()->GetDailyTaskCfgDetail(task->id);
    if (!row) continue;
    task->targetAmount = row->targetAmount;
    task->score = row->score;
    _slots[slotId] = task;
  }
}

Ref<DailyTaskRecordDetail> DailyTaskProfile::GetDailyTaskRecordDetail(int slotId) const { return Find(_slots, slotId); }

double DailyTaskProfile::TimeToNextRefresh() const { return TimeManager::Inst()->SecondsToDayAfter(_lastRefresh); }

static void ShowReward(int slotId, int taskId) {
  const auto row = CfgDataCollection::Get<DailyTaskCfgData>()->GetDailyTaskCfgDetail(taskId);
  if (!row || !PageMgr::IsPageActice("Task_DailyPage")) return;
  auto rewards = ChestRewardResponseItem::Parse(row->reward);
  rewards.push_back({.resId = "liveness", .amount = row->score});
  for (const auto& reward : rewards) {
    GA::GameAnalysis::GiveData(reward.resId, reward.amount,
                               "完成每日任务奖励" + GA::GAHelper::GetDailyCommonTaskName(taskId));
  }
  GA::GameAnalysis::GA_RecieveDailyCommonTask(slotId);
  PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
}

void DailyTaskProfile::ReceiveDailyTaskReward(int slotId, int taskId) {
  const auto task = GetDailyTaskRecordDetail(slotId);
  if (!task || task->GetTaskState() != DailyTaskState::WaitReceive) return;
  const auto call = Client::Request("ReceiveDailyTaskReward", {slotId});
  // The reply may have brought the next day's tasks.
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) { ShowReward(slotId, taskId); });
}
