#include "activities/DailyPeriodRwdProfile.h"

#include "activities/ClaimedReward.h"
#include "config/CfgDataCollection.h"
#include "config/events/DailyPeriodRwdCfgData.h"
#include "core/time/TimeManager.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"

using Tarn::TimeManager;

void DailyPeriodRwdProfile::LoadProfile(const Dictionary& record) {
  _lastReceiveTime = TimeManager::CheckTime(record.GetDouble("tm"));
  _received = record.GetInt("rcv");
}

DailyPeriodRwdState DailyPeriodRwdProfile::GetPeriodState(int periodId) const {
  using enum DailyPeriodRwdState;
  const auto clock = TimeManager::Inst();
  const auto period = CfgDataCollection::Get<DailyPeriodRwdCfgData>()->GetPeriod(periodId);
  const double seconds = period ? period->SecondsSinceStart(clock->ClientTrustyNowTime()) : -1;
  if (seconds < 0) return TimeNotArrived;
  if (clock->IsToday(_lastReceiveTime) && _received >> periodId % 32 & 1) return Received;
  return seconds > period->sustain ? Passed : CanReceive;
}

void DailyPeriodRwdProfile::ReceiveDailyPeriodRwd(int periodId) {
  const auto period = CfgDataCollection::Get<DailyPeriodRwdCfgData>()->GetPeriod(periodId);
  if (!period) return;
  const ClaimedReward reward(period->reward);
  const auto call = Client::Request("ReceiveDailyPeriodRwd", {periodId});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    reward.ShowInHub();
    GA::GameAnalysis::GA_DailyPeriod(periodId);
  });
}
