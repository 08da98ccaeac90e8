#include "activities/OARewardTaskProfile.h"

#include "activities/ClaimedReward.h"
#include "config/CfgDataCollection.h"
#include "config/events/ActivityType.h"
#include "config/events/OARewardTaskCfgData.h"
#include "config/tasks/RewardTaskState.h"
#include "core/data/Find.h"
#include "core/time/TimeManager.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"

using GA::GameAnalysis;
using Tarn::OARewardTaskProfile, Tarn::RewardTaskState, Tarn::TimeManager;

void OARewardTaskProfile::LoadProfile(const Dictionary& record) {
  _periodId = record.GetInt("id");
  _updateTime = Tarn::TimeManager::CheckTime(record.GetDouble("tm"));
  _received = record.GetInt("rcv");
  _amounts.clear();
  for (const auto& [target, amount] : record["amt"].Entries()) _amounts[target.Text] = amount.To(0.f);
}

/// The server keeps the record of a day or period that has ended until something counts again.
void OARewardTaskProfile::Renew(const OARewardTaskPeriod& period) {
  const auto clock = TimeManager::Inst();
  if (_periodId == period.id && (!GetKind().IsDaily || clock->IsToday(_updateTime))) return;
  _periodId = period.id;
  _updateTime = clock->ServerTimestamp();
  _received = 0;
  _amounts.clear();
}

Ref<OARewardTaskPeriod> OARewardTaskProfile::GetActivePeriod() {
  const auto period = GetKind().Periods.GetActivePeriod(TimeManager::Inst()->ClientTrustyNowTime());
  if (period) Renew(*period);
  return period;
}

RewardTaskState OARewardTaskProfile::StateOf(const OARewardTaskPeriod& period, int index) const {
  const auto& task = period.taskList[index];
  if (GetActivePeriodTaskCompletedAmount(task->targetType) < task->GetTargetAmount()) return RewardTaskState::Unfinish;
  return _received >> index % 32 & 1 ? RewardTaskState::Received : RewardTaskState::CanReceive;
}
RewardTaskState OARewardTaskProfile::GetActivePeriodTaskState(int taskIdx) {
  const auto period = GetActivePeriod();
  if (!period) return RewardTaskState::Unfinish;
  const int index = std::max(taskIdx, 0);
  return index < std::ssize(period->taskList) ? StateOf(*period, index) : RewardTaskState::Unfinish;
}
bool OARewardTaskProfile::HasAnyReward() {
  const auto period = GetActivePeriod();
  if (!period) return false;
  for (int i = 0; i < std::ssize(period->taskList); i++) {
    if (StateOf(*period, i) == RewardTaskState::CanReceive) return true;
  }
  return false;
}

float OARewardTaskProfile::GetActivePeriodTaskCompletedAmount(const std::string& target) const {
  const char* currency = ProfileUtils::GetCurrencySymbol() == CurrencySymbol::CNY ? "CNY" : "USD";
  return Find(_amounts, target == "CASH" ? currency : target);
}

void OARewardTaskProfile::ReceiveActivePeriodReward(int taskIdx) {
  if (GetActivePeriodTaskState(taskIdx) != RewardTaskState::CanReceive) return;
  const Kind kind = GetKind();
  const ClaimedReward reward(GetActivePeriod()->taskList[std::max(taskIdx, 0)]->reward);
  const auto call = Client::Request(kind.ReceiveCall, {_periodId, taskIdx});
  AsyncJsonRPC::OnRequestSuccess(call, [=, id = _periodId, report = kind.ReportReceived](const JsonRPCResult&) {
    report(id, taskIdx);
    reward.ShowInHub();
  });
}

// ---------------------------------------------------------------- the activities

Ref<OARewardTaskProfile> OARewardTaskProfile::Of(TarnGUI::ActivityType activity) {
  using enum TarnGUI::ActivityType;
  switch (activity) {
    case DailyFight:
      return ProfileMgr::Get<DailyFestivalFightRwdProfile>();
    case SumFight:
      return ProfileMgr::Get<SumFestivalFightRwdProfile>();
    case BigFight:
      return ProfileMgr::Get<BigFightRwdProfile>();
    case DailyCharge:
      return ProfileMgr::Get<DailyRechargeRwdProfile>();
    case SumCharge:
      return ProfileMgr::Get<SumRechargeRwdProfile>();
    case DailyConsume:
      return ProfileMgr::Get<DailyConsumeRwdProfile>();
    case SumConsume:
      return ProfileMgr::Get<SumConsumeRwdProfile>();
    default:
      return nullptr;
  }
}

using Config = CfgDataCollection;

OARewardTaskProfile::Kind DailyFestivalFightRwdProfile::GetKind() const {
  return {*Config::Get<DailyFestivalFightRwdCfgData>(), true, "ReceiveDailyFFRwd", &GameAnalysis::GA_ReceiveDailyFFRwd};
}
OARewardTaskProfile::Kind SumFestivalFightRwdProfile::GetKind() const {
  return {*Config::Get<SumFestivalFightRwdCfgData>(), false, "ReceiveSumFFRwd", &GameAnalysis::GA_ReceiveSumFFRwd};
}
OARewardTaskProfile::Kind BigFightRwdProfile::GetKind() const {
  return {*Config::Get<BigFightRwdCfgData>(), false, "ReceiveBigFightRwd", &GameAnalysis::GA_ReceiveBigFightRwd};
}
OARewardTaskProfile::Kind DailyConsumeRwdProfile::GetKind() const {
  return {*Config::Get<DailyConsumeRwdCfgData>(), true, "ReceiveDailyConsumeRwd",
          &GameAnalysis::GA_ReceiveDailyConsumeRwd};
}
OARewardTaskProfile::Kind SumConsumeRwdProfile::GetKind() const {
  return {*Config::Get<SumConsumeRwdCfgData>(), false, "ReceiveSumConsumeRwd", &GameAnalysis::GA_ReceiveSumConsumeRwd};
}
OARewardTaskProfile::Kind DailyRechargeRwdProfile::GetKind() const {
  return {*Config::Get<DailyRechargeRwdCfgData>(), true, "ReceiveDailyRechargeRwd",
          &GameAnalysis::GA_ReceiveDailyRechargeRwd};
}
OARewardTaskProfile::Kind SumRechargeRwdProfile::GetKind() const {
  return {*Config::Get<SumRechargeRwdCfgData>(), false, "ReceiveSumRechargeRwd",
          &GameAnalysis::GA_ReceiveSumRechargeRwd};
}
