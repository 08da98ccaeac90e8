#include "activities/FestivalExchangeProfile.h"

#include "activities/ClaimedReward.h"
#include "activities/OAProfile.h"
#include "config/CfgDataCollection.h"
#include "core/data/Find.h"
#include "core/time/TimeManager.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/RepositoryProfile.h"
#include "server/calls/Client.h"
#include "server/player/JsonProfile.h"
#include "server/player/ProfileMgr.h"

static Ref<FestivalExchangePeriod> Festival() {
  return CfgDataCollection::Get<FestivalExchangeCfgData>()->GetActivePeriod(
      Tarn::TimeManager::Inst()->ClientTrustyNowTime());
}

void FestivalExchangeProfile::LoadProfile(const Dictionary& record) {
  _periodId = record.GetInt("id");
  _times = ReadNumbered<int>(record["et"]);
  Refresh();
}
void FestivalExchangeProfile::Refresh() {
  const auto festival = Festival();
  if (!festival || festival->id == _periodId) return;
  _periodId = festival->id;
  _times.clear();
}

int FestivalExchangeProfile::GetExchangeTimes(int voucherId) {
  Refresh();
  return Find(_times, voucherId);
}
void FestivalExchangeProfile::AddExchangeTime(int voucherId) {
  if (const auto times = _times.find(voucherId); times != _times.end()) times->second++;
}

bool FestivalExchangeProfile::IsOwned(const FestivalExchangeVoucher& voucher) {
  return std::ranges::any_of(voucher.toRes, &ClaimedReward::IsOwned, &ActivityRes::ID);
}
bool FestivalExchangeProfile::CanExchange(const FestivalExchangeVoucher& voucher) {
  return GetExchangeTimes(voucher.voucherId) < voucher.maxExchangeTimes && !IsOwned(voucher) &&
         std::ranges::all_of(voucher.fromRes, [](const ActivityRes& needed) {
           return ProfileMgr::Get<RepositoryProfile>()->IsEnough(needed.ID, needed.Amount);
         });
}

void FestivalExchangeProfile::FestivalExchange(int voucherId) {
  const auto festival = Festival();
  const auto voucher = festival ? festival->GetFestivalExchangeVoucher(std::max(voucherId, 0)) : nullptr;
  if (!voucher || !CanExchange(*voucher)) return;

  std::vector<ChestRewardResponseItem> gifts;
  for (const ActivityRes& gift : voucher->toRes) gifts.push_back({.resId = gift.ID, .amount = gift.Amount});
  const ClaimedReward reward(gifts);
  _times[voucher->voucherId]++;
  Client::Request("FestivalExchange", {festival->id, voucher->voucherId}).Then([=](const JsonRPCResult& result) {
    if (!result.Success()) return ProfileMgr::Get<Tarn::OAProfile>()->Restore();
    reward.ShowInHub();
    GA::GameAnalysis::GA_FestivalExchange(festival->id, voucher->voucherId);
  });
}
