#include "activities/GrowFundProfile.h"

#include "config/CfgDataCollection.h"
#include "config/events/NewcomerCfgData.h"
#include "config/tasks/RewardTaskState.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

using enum Tarn::RewardTaskState;

static const GrowFundCfgData& Fund() { return *CfgDataCollection::Get<GrowFundCfgData>(); }

void GrowFundProfile::LoadProfile(const Dictionary& record) {
  _yuan = record.GetFloat("CNY");
  _dollars = record.GetFloat("USD");
  _received = record.GetInt("rcv");
  _finalLevel = record.Size() == 0 ? 0 : record.GetInt("lev", -1);
  LoadTimes(record, Fund().Duration);
}

int GrowFundProfile::GetLevel() {
  const int level = UserProfile::Inst()->Level;
  if (!IsOutOfDate()) return level;
  if (_finalLevel < 0) {
    _finalLevel = level;
    Client::Tell("FreezeFundRecord");
  }
  return _finalLevel;
}

float GrowFundProfile::GetCurrentRechargeAmount() const {
  return ProfileUtils::GetCurrencySymbol() == CurrencySymbol::USD ? _dollars : _yuan;
}
bool GrowFundProfile::AchieveRechargeTarget() const { return Fund().GetTargetAmount() <= GetCurrentRechargeAmount(); }

Tarn::RewardTaskState GrowFundProfile::GetTaskState(int taskId, int& currentVal) {
  currentVal = GetLevel();
  const auto task = Fund().GetTask(taskId);
  if (!task || !AchieveRechargeTarget()) return Unfinish;
  if (_received >> taskId % 32 & 1) return Received;
  return task->targetType == "LEV" && task->targetAmount <= static_cast<float>(currentVal) ? CanReceive : Unfinish;
}

void GrowFundProfile::ReceiveReward(int taskId) {
  int level;
  if (GetTaskState(taskId, level) != CanReceive) return;
  AsyncJsonRPC::OnRequestSuccess(Client::Request("ReceiveGrowFundRwd", {taskId}), [=](const JsonRPCResult&) {
    if (!PageMgr::IsPageActice("Task_NewbieActivePage")) return;
    const auto rewards = ChestRewardResponseItem::Parse(Fund().GetTask(taskId)->reward);
    for (const auto& reward : rewards) {
      GA::GameAnalysis::RecordGrowFund(ResCost("diamond", reward.amount), taskId);
    }
    PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
  });
}
