#include "activities/ShareRwdProfile.h"

#include "activities/ClaimedReward.h"
#include "config/CfgDataCollection.h"
#include "config/events/FestivalCfgData.h"
#include "config/tasks/RewardTaskState.h"
#include "core/time/TimeManager.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"

using enum Tarn::RewardTaskState;
using Tarn::TimeManager;

void ShareRwdProfile::LoadProfile(const Dictionary& record) {
  _lastShareTime = TimeManager::CheckTime(record.GetDouble("tm"));
  _periodId = record.GetInt("id");
  _count = record.GetInt("amt");
  _total = record.GetInt("tc");
  _received = record.GetInt("rcv") != 0;
}

int ShareRwdProfile::GetTodaySharedCount() const { return TimeManager::Inst()->IsToday(_lastShareTime) ? _count : 0; }

Tarn::RewardTaskState ShareRwdProfile::GetActivePeriodTaskState() const {
  const auto target = GetTarget(_periodId);
  if (!target || !TimeManager::Inst()->IsToday(_lastShareTime) || _count < *target) return Unfinish;
  return _received ? Received : CanReceive;
}

void ShareRwdProfile::ReceiveActivePeriodReward() {
  if (GetActivePeriodTaskState() != CanReceive) return;
  AsyncJsonRPC::OnRequestSuccess(Client::Request(GetReceiveCall()),
                                 [reward = ClaimedReward(GetReward())](const JsonRPCResult&) { reward.ShowInHub(); });
}

// ---------------------------------------------------------------- every day

std::string DailyShareProfile::GetReward() const { return "gold:100,powerFragment:2"; }
std::optional<int> DailyShareProfile::GetTarget(int) const { return 1; }
const char* DailyShareProfile::GetReceiveCall() const { return "ReceiveDailyShareRwd"; }

// ---------------------------------------------------------------- at a festival

static Ref<RewardSharePeriod> ShareFestival() {
  return CfgDataCollection::Get<FestivalShareCfgData>()->GetActivePeriod(TimeManager::Inst()->ClientTrustyNowTime());
}

std::string FestivalShareProfile::GetReward() const {
  const auto festival = ShareFestival();
  return festival ? festival->reward : "";
}
std::optional<int> FestivalShareProfile::GetTarget(int periodId) const {
  const auto festival = ShareFestival();
  return festival && festival->id == periodId ? std::optional(festival->targetCount) : std::nullopt;
}
const char* FestivalShareProfile::GetReceiveCall() const { return "ReceiveFestivalShareRwd"; }
