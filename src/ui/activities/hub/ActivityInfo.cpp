#include "ui/activities/hub/ActivityInfo.h"

#include "config/CfgDataCollection.h"
#include "config/events/FestivalCfgData.h"
#include "config/events/GiftCodeExchangeCfgData.h"
#include "config/events/OARewardTaskCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/type/Error.h"
#include "engine/type/FindItem.h"
#include "engine/type/Type.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"

namespace TarnGUI {

using Config = CfgDataCollection;
using Period = Ref<Tarn::BasicOACfgPeriod>;
using Tarn::TimeManager;

template <class Table>
static Period RunningOf(DateTime now) {
  return Config::Get<Table>()->GetActivePeriod(now);
}

/// In the order of `ActivityType`; none for activities without periods.
static constexpr Period (*kRunning[])(DateTime now) = {
    RunningOf<DailyFestivalFightRwdCfgData>,
    RunningOf<SumFestivalFightRwdCfgData>,
    RunningOf<FestivalLoginRwdCfgData>,
    RunningOf<BigFightRwdCfgData>,
    RunningOf<DailyRechargeRwdCfgData>,
    RunningOf<SumRechargeRwdCfgData>,
    RunningOf<DailyConsumeRwdCfgData>,
    RunningOf<SumConsumeRwdCfgData>,
    nullptr,
    nullptr,
    RunningOf<FestivalShareCfgData>,
    RunningOf<FestivalExchangeCfgData>,
    RunningOf<GiftCodeExchangeCfgData>,
};
static_assert(std::size(kRunning) == static_cast<size_t>(ActivityType::End));

static auto Running(ActivityType type) {
  const auto running = FindItem(kRunning, type);
  return running ? *running : throw ArgumentError("There is no activity " + EnumName(type) + ".");
}

int ActivityInfo::RunningId(ActivityType type, DateTime now) {
  const auto running = Running(type);
  const Period period = running ? running(now) : nullptr;
  return period ? period->id : running ? 0 : 1;
}

std::vector<ActivityType> ActivityInfo::All() {
  std::vector<ActivityType> all;
  for (int type = 0; type < static_cast<int>(ActivityType::End); type++) all.push_back(ActivityType(type));
  return all;
}
bool ActivityInfo::IsAlwaysThere(ActivityType type) { return !Running(type) || type == ActivityType::GiftCode; }

std::string ActivityInfo::GetTime(DateTime start, DateTime end) { return LocalNumbers::Dates(start, end); }
std::string ActivityInfo::GetWeekTime() {
  const DateTime now = TimeManager::Inst()->ClientTrustyNowTime();
  return GetTime(TimeManager::GetWeekFirstDay(now), TimeManager::GetSundayDate(now));
}

bool ActivityInfo::RefreshStaleIfNeed() {
  if (id == RunningId(type, TimeManager::Inst()->ClientTrustyNowTime())) return false;
  *this = ActivityInfo(type);
  return true;
}

ActivityInfo::ActivityInfo(ActivityType activity) : type(activity) {
  const DateTime now = TimeManager::Inst()->ClientTrustyNowTime();
  id = RunningId(type, now);
  if (id == 0) return;
  if (const auto running = Running(type)) {
    const Period period = running(now);
    tag = period->tag;
    duration = GetTime(period->startTime, period->endTime);
  } else {
    tag = EnumName(type);
    duration = GetWeekTime();
  }
  const std::string name = type == ActivityType::GiftCode ? "GiftCode" : tag;
  title = LocalizeUtils::GetActivityTitle(name);
  theme = LocalizeUtils::GetActivityTheme(name);
}

}  // namespace TarnGUI
