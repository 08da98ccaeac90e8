#include "activities/NewbieRecordProfile.h"

#include "activities/ClaimedReward.h"
#include "config/CfgDataCollection.h"
#include "config/FindRow.h"
#include "config/events/NewbieCarnivalCfgData.h"
#include "config/tasks/RewardTaskState.h"
#include "core/data/Find.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "platform/GameAnalysis.h"
#include "profiles/records/GameEtcProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

using GA::GameAnalysis;
using Tarn::RewardTaskState, Tarn::TimeManager;

static const NewbieCarnivalCfgData& Carnival() { return *CfgDataCollection::Get<NewbieCarnivalCfgData>(); }

void NewbieRecordProfile::Load(const std::string& jsonContent) {
  const Value record = Json::Parse(jsonContent);
  RegisterTime = Tarn::TimeManager::CheckTime(record.Entries().GetDouble("reg"));
  _frozen = record.Entries().GetInt("frozen") > 0;
  _amounts = ReadNumbered<int>(record["cache"]);
  _received = ReadNumbered<int>(record["rcv"]);
  _boxesReceived = ReadNumbered<int>(record["rcvSum"]);
  OutDateTime = ProfileUtils::EndOfNewbieEvent(RegisterTime, Carnival().Duration);
  CheckOutOfDate();
}

// ---------------------------------------------------------------- times

bool NewbieRecordProfile::IsOutOfDate() const { return OutDateTime < TimeManager::Inst()->ServerTimestamp(); }

void NewbieRecordProfile::CheckOutOfDate() {
  if (_frozen || !IsOutOfDate()) return;
  _frozen = true;
  Client::Tell("FreezeNewbieRecord");
}

int NewbieRecordProfile::GetDaysAfterRegister() const {
  const auto clock = TimeManager::Inst();
  const DateTime first = TimeManager::Get00am(clock->TimestampToClientTrustyTime(RegisterTime));
  return static_cast<int>(clock->ClientTrustyNowTime().SecondsSince(first) / TimeManager::SecondsPerDay);
}

// ---------------------------------------------------------------- tasks

bool NewbieRecordProfile::IsReceived(int taskCombineId) const { return Find(_received, taskCombineId) > 0; }
int NewbieRecordProfile::GetTaskProgress(int taskCombineId) {
  if (IsReceived(taskCombineId)) return -1;
  const auto kind = Carnival().GetNewbieTaskMajorInfo(taskCombineId / 1000);
  if (!kind || !Carnival().GetNewbieTaskItem(taskCombineId)) return 0;
  CheckOutOfDate();
  if (!_frozen) {
    switch (kind->targetType) {
      case NewbieTaskMajorInfo::PlayerLevel:
        return UserProfile::Inst()->Level;
      case NewbieTaskMajorInfo::MedalPoints:
        return UserProfile::Inst()->VSPoint;
      case NewbieTaskMajorInfo::FlightSeconds:
        return ProfileMgr::Get<GameEtcProfile>()->TotleFlyTime;
    }
  }
  return Find(_amounts, kind->targetType * 1000 + std::max(kind->targetExtra, 0));
}

bool NewbieRecordProfile::HasAnyReward() {
  const int today = GetDaysAfterRegister() + 1;
  return std::ranges::any_of(Carnival().GetAllNewbieTask(), [&](const auto& task) {
    return task->combineId % 1000 <= today && GetTaskProgress(task->combineId) >= task->targetAmount;
  });
}
int NewbieRecordProfile::GetCompleteTaskNum() const {
  return static_cast<int>(std::ranges::count(_received, 1, &std::pair<const int, int>::second));
}

/// The main page listens to the event: the last reward takes the entry away.
static void Claim(const char* method, int taskId, const Action<>& onSuccess) {
  Client::Request(method, {taskId}).Then([=](const JsonRPCResult& reply) {
    if (reply.Success()) onSuccess();
    Messenger::Broadcast("MSG_IsOutSenvenDay");
  });
}

void NewbieRecordProfile::ReceiveNewbieTaskReward(int taskCombineId) {
  const auto task = Carnival().GetNewbieTaskItem(taskCombineId);
  if (!task || IsReceived(taskCombineId)) return;
  Claim("ReceiveNewbieTaskReward", taskCombineId, [=] {
    const auto rewards = ChestRewardResponseItem::Parse(task->reward);
    PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
    for (const auto& reward : rewards) {
      static constexpr std::string_view reported[] = {"diamond", "gold", "powerFragment"};
      const bool counts = std::ranges::count(reported, reward.resId) > 0;
      GameAnalysis::RecordNewbieCarnival(ResCost(counts ? reward.resId : "none", reward.amount), taskCombineId);
    }
  });
}

// ---------------------------------------------------------------- boxes

bool NewbieRecordProfile::IsSumRwdTaskReceived(int taskId) const { return Find(_boxesReceived, taskId) == 1; }
RewardTaskState NewbieRecordProfile::GetSumRwdTaskState(int taskId) const {
  if (IsSumRwdTaskReceived(taskId)) return RewardTaskState::Received;
  const auto box = FindRow(Carnival().GetNewbieSumList(), &NewbieSumRwdTaskCfgDetail::id, taskId);
  return box && GetCompleteTaskNum() >= box->targetAmount ? RewardTaskState::CanReceive : RewardTaskState::Unfinish;
}

bool NewbieRecordProfile::HasAnyBox() const {
  return std::ranges::any_of(Carnival().GetNewbieSumList(), [this](const auto& box) {
    return GetSumRwdTaskState(box->id) == RewardTaskState::CanReceive;
  });
}

void NewbieRecordProfile::ReceiveNewbieSumTaskReward(int taskId, const std::string& reward) {
  if (IsSumRwdTaskReceived(taskId)) return;
  const ClaimedReward claimed(reward);
  Claim("ReceiveNewbieSumTaskReward", taskId, [=] {
    for (const auto& item : claimed.Items) {
      if (item.resId == "darkCrystal") GameAnalysis::GiveData(item.resId, item.amount, "新手7天乐累计奖励");
    }
    claimed.Show();
  });
}
