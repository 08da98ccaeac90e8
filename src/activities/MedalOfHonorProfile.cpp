#include "activities/MedalOfHonorProfile.h"

#include "activities/ClaimedReward.h"
#include "config/CfgDataCollection.h"
#include "config/events/MedalOfHonorCfgData.h"
#include "engine/text/Text.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "server/player/JsonProfile.h"
#include "server/player/UserProfile.h"
#include "ui/pages/PageMgr.h"

void MedalOfHonorProfile::LoadProfile(const Dictionary& record) {
  _finalMedal = record.Size() == 0 ? 0 : record.GetInt("med", -1);
  _amounts = ReadNumbered<int>(record["amt"]);
  LoadTimes(record, CfgDataCollection::Get<MedalOfHonorCfgData>()->Duration);
}

int MedalOfHonorProfile::GetMedal() {
  const int medal = UserProfile::Inst()->VSPoint;
  if (!IsOutOfDate()) return medal;
  if (_finalMedal < 0) {
    _finalMedal = medal;
    Client::Tell("FreezeMedalOfHonor");
  }
  return _finalMedal;
}
int MedalOfHonorProfile::GetTaskProgress(int taskId) {
  const auto amount = _amounts.find(taskId);
  return amount == _amounts.end() ? GetMedal() : amount->second;
}
bool MedalOfHonorProfile::HasAnyReward() {
  return std::ranges::any_of(CfgDataCollection::Get<MedalOfHonorCfgData>()->GetTaskList(),
                             [this](const auto& task) { return GetTaskProgress(task->id) >= task->targetAmount; });
}

void MedalOfHonorProfile::ReceiveMedalOfHonorReward(int taskId) {
  const auto task = CfgDataCollection::Get<MedalOfHonorCfgData>()->GetTaskDetail(taskId);
  if (!task || GetTaskProgress(taskId) < task->targetAmount) return;

  const ClaimedReward reward(task->reward);
  const auto call = Client::Request("ReceiveMedalOfHonorReward", {taskId});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    if (!PageMgr::IsPageActice("Task_NewbieActivePage")) return;
    GA::GameAnalysis::RecordMedalOfHonor(Format("获得勋章{0}", task->targetAmount));
    reward.Show();
  });
}
