#include "activities/FestivalLoginRwdProfile.h"

#include "activities/ClaimedReward.h"
#include "config/CfgDataCollection.h"
#include "config/events/FestivalCfgData.h"
#include "core/time/TimeManager.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"

using Tarn::TimeManager;

static Ref<FestivalLoginCfgItem> LoginFestival() {
  return CfgDataCollection::Get<FestivalLoginRwdCfgData>()->GetActiveFestival(
      TimeManager::Inst()->ClientTrustyNowTime());
}

void FestivalLoginRwdProfile::LoadProfile(const Dictionary& record) {
  _festivalId = record.GetInt("id");
  _lastReceiveTime = TimeManager::CheckTime(record.GetDouble("tm"));
  _receivedDay = std::max(record.GetInt("day"), 0);
}

int FestivalLoginRwdProfile::GetActiveRewardDayIdx(double& timeToWait) const {
  timeToWait = 0;
  const auto festival = LoginFestival();
  if (!festival) return -1;
  if (festival->id != _festivalId) return 1;
  if (TimeManager::Inst()->IsToday(_lastReceiveTime)) timeToWait = TimeManager::Inst()->SecondsToTomorrow();
  return _receivedDay + 1;
}

void FestivalLoginRwdProfile::ReceiveFestivalLoginRwd(int dayIdx) {
  const auto festival = LoginFestival();
  if (!festival || dayIdx < 1 || dayIdx > std::ssize(festival->rewardList)) return;
  const ClaimedReward reward(festival->rewardList[dayIdx - 1]);
  const auto call = Client::Request("ReceiveFestivalLoginRwd", {festival->id, dayIdx});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    reward.ShowInHub();
    GA::GameAnalysis::GA_ReceiveFestivalLoginRwd(festival->id, dayIdx);
  });
}
