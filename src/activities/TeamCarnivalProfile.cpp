/*
 * Keeps a new player's group victories of the day by task and claims the rewards for them.
 * LoadProfile fills the amounts and their time from a record. GetTaskProgress, which the other two
 * public methods go through, drops them once that day is over while the event still runs. A claim
 * goes to the server, and its success is reported for analysis and shown in a popup.
 */
#include "activities/TeamCarnivalProfile.h"

#include "config/CfgDataCollection.h"
#include "config/events/NewcomerCfgData.h"
#include "core/data/Find.h"
#include "core/time/TimeManager.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/player/JsonProfile.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

using Tarn::TimeManager;

static const TeamCarnivalCfgData& Table() { return *CfgDataCollection::Get<TeamCarnivalCfgData>(); }

void TeamCarnivalProfile::LoadProfile(const Dictionary& record) {
  _updateTime = TimeManager::CheckTime(record.GetDouble("tm"));
  _amounts = ReadNumbered<int>(record["amt"]);
  LoadTimes(record, Table().Duration);
}

/// Each day begins anew. What the last one has brought can still be taken after the end.
int TeamCarnivalProfile::GetTaskProgress(int taskId) {
  // The query itself empties the map, so even asking for progress changes the profile.
  if (!_amounts.empty() && !IsOutOfDate() && !TimeManager::Inst()->IsToday(_updateTime)) _amounts.clear();
  return Find(_amounts, taskId);
}
bool TeamCarnivalProfile::HasAnyReward() {
  // A taken reward has a negative amount, so it falls short of any positive target and is not
  // offered again.
  return std::ranges::any_of(Table().GetTaskList(),
                             [this](const auto& task) { return GetTaskProgress(task->id) >= task->targetAmount; });
}

static void Report(int taskId, const ResCost& reward) {
  const char* detail = reward.CostType == "gold"         ? "组队胜利{0}场-200金币"
                       : reward.CostType == "powerShard" ? "组队胜利{0}场-4能量碎片"
                                                         : "";
  // Costs other than gold and powerShard have no detail text and are reported as "none", with
  // their amount kept.
  const ResCost reported(*detail ? reward.CostType : "none", reward.CostValue);
  GA::GameAnalysis::RecordTeamCarnival(reported, taskId, std::string("组队狂欢奖励") + detail);
}

void TeamCarnivalProfile::ReceiveTeamCarnivalReward(int taskId) {
  const auto task = Table().GetTaskDetail(taskId);
  if (!task || GetTaskProgress(taskId) < task->targetAmount) return;
  const auto call = Client::Request("ReceiveTeamCarnivalReward", {taskId});
  // The task is captured by value, since the reply can come after this method has returned.
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    if (!PageMgr::IsPageActice("Task_NewbieActivePage")) return;
    const auto rewards = ChestRewardResponseItem::Parse(task->reward);
    for (const auto& reward : rewards) Report(taskId, ResCost(reward.resId, reward.amount));
    PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
  });
}
