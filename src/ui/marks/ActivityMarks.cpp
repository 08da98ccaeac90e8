#include "activities/BulletinProfile.h"
#include "activities/DailyPeriodRwdProfile.h"
#include "activities/FestivalExchangeProfile.h"
#include "activities/FestivalLoginRwdProfile.h"
#include "activities/GrowFundProfile.h"
#include "activities/MedalOfHonorProfile.h"
#include "activities/OARewardTaskProfile.h"
#include "activities/ShareRwdProfile.h"
#include "activities/TeamCarnivalProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/BulletinCfgData.h"
#include "config/events/DailyPeriodRwdCfgData.h"
#include "config/events/FestivalCfgData.h"
#include "config/events/NewcomerCfgData.h"
#include "config/tasks/RewardTaskState.h"
#include "core/time/TimeManager.h"
#include "engine/type/Type.h"
#include "server/player/ProfileMgr.h"
#include "ui/activities/hub/ActivityInfo.h"
#include "ui/marks/MarkManager.h"

// What waits for the player in activities, and which of them are new to him.

namespace UIMark {

using Tarn::RewardTaskState, TarnGUI::ActivityInfo, TarnGUI::ActivityType;
using Config = CfgDataCollection;

static DateTime Now() { return Tarn::TimeManager::Inst()->ClientTrustyNowTime(); }

// ---------------------------------------------------------------- activities

template <class Profile>
static bool HasReward() {
  return ProfileMgr::Get<Profile>()->HasAnyReward();
}
template <class Profile>
static bool HasShareReward() {
  return ProfileMgr::Get<Profile>()->GetActivePeriodTaskState() == RewardTaskState::CanReceive;
}
static bool HasLoginReward() {
  double wait = 0;
  const int day = ProfileMgr::Get<FestivalLoginRwdProfile>()->GetActiveRewardDayIdx(wait);
  if (day < 1 || wait > 0) return false;
  return day <= std::ssize(Config::Get<FestivalLoginRwdCfgData>()->GetActiveFestival(Now())->rewardList);
}
static bool HasPeriodReward() {
  return std::ranges::any_of(Config::Get<DailyPeriodRwdCfgData>()->GetAllPeriod(), [](const auto& period) {
    return ProfileMgr::Get<DailyPeriodRwdProfile>()->GetPeriodState(period->id) == DailyPeriodRwdState::CanReceive;
  });
}
static bool HasVoucher() {
  const auto festival = Config::Get<FestivalExchangeCfgData>()->GetActivePeriod(Now());
  return festival && std::ranges::any_of(festival->voucherList, [](const auto& voucher) {
           return ProfileMgr::Get<FestivalExchangeProfile>()->CanExchange(*voucher);
         });
}

bool MarkManager::HasRewardToReceive(const std::string& id) {
  struct Condition {
    std::string_view Id;
    bool (*HasReward)();
  };
  static constexpr Condition conditions[] = {
      {"DailyFight", HasReward<DailyFestivalFightRwdProfile>},
      {"SumFight", HasReward<SumFestivalFightRwdProfile>},
      {"FestivalLogin", HasLoginReward},
      {"BigFight", HasReward<BigFightRwdProfile>},
      {"DailyCharge", HasReward<DailyRechargeRwdProfile>},
      {"SumCharge", HasReward<SumRechargeRwdProfile>},
      {"DailyConsume", HasReward<DailyConsumeRwdProfile>},
      {"SumConsume", HasReward<SumConsumeRwdProfile>},
      {"DailyPeriod", HasPeriodReward},
      {"DailyShare", HasShareReward<DailyShareProfile>},
      {"FestivalShare", HasShareReward<FestivalShareProfile>},
      {"FestivalExchange", HasVoucher},
      {"GrowFund", [] { return Config::Get<GrowFundCfgData>()->IsHaveCanReceive(); }},
      {"MedalHonor", HasReward<MedalOfHonorProfile>},
      {"TeamCarnival", HasReward<TeamCarnivalProfile>},
  };
  const auto* condition = std::ranges::find(conditions, id, &Condition::Id);
  return condition != std::end(conditions) && condition->HasReward();
}

bool MarkManager::HasAnyOAReward() {
  const DateTime now = Now();
  return std::ranges::any_of(ActivityInfo::All(), [&](ActivityType type) {
    const int period = ActivityInfo::RunningId(type, now);
    const std::string name = EnumName(type);
    return period > 0 && (IsNewOa(name, period) || HasRewardToReceive(name));
  });
}

bool MarkManager::HasNewBullet() {
  const auto player = ProfileMgr::Get<BulletinProfile>();
  return std::ranges::any_of(player->GetAllNeedDisplayBulletin(),
                             [&](const auto& notice) { return !player->IsBulletinChecked(notice->id); });
}

// ---------------------------------------------------------------- the first days

static constexpr const char* kNewbieEvents[] = {"GrowFund", "MedalHonor", "TeamCarnival"};

bool MarkManager::HasNewbieReward() { return std::ranges::any_of(kNewbieEvents, &MarkManager::HasRewardToReceive); }
bool MarkManager::IsNewbieOver() {
  return ProfileMgr::Get<GrowFundProfile>()->IsOutOfDate() && ProfileMgr::Get<MedalOfHonorProfile>()->IsOutOfDate() &&
         ProfileMgr::Get<TeamCarnivalProfile>()->IsOutOfDate();
}
bool MarkManager::MarkVisible_OANewbie() {
  const bool isAnyNew = std::ranges::any_of(kNewbieEvents, [](const char* event) { return IsNewOa(event, 1); });
  return (isAnyNew && !IsNewbieOver()) || HasNewbieReward();
}

}  // namespace UIMark
