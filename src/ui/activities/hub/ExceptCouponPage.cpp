#include "ui/activities/hub/ExceptCouponPage.h"

#include "activities/DailyPeriodRwdProfile.h"
#include "activities/FestivalExchangeProfile.h"
#include "activities/FestivalLoginRwdProfile.h"
#include "activities/OARewardTaskProfile.h"
#include "activities/ShareRwdProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/DailyPeriodRwdCfgData.h"
#include "config/events/FestivalCfgData.h"
#include "config/events/OARewardTaskPeriod.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/activities/hub/ActivityInfo.h"
#include "ui/pages/PageHepler.h"

namespace TarnGUI {

using enum Tarn::RewardTaskState;

void ExceptCouponPage::OnBringIn() {
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&ExceptCouponPage::AfterGetRefresh));
  CallWhileOpen(&ExceptCouponPage::CheckHours, 3, 3);
}
void ExceptCouponPage::OnDismiss() { StopAllTasks(); }
void ExceptCouponPage::AfterGetRefresh() { RefreshPage(mActivityType); }
void ExceptCouponPage::CheckHours() {
  if (mActivityType == ActivityType::DailyPeriod) Fill();
}

void ExceptCouponPage::RefreshPage(ActivityType type) {
  mActivityType = type;
  if (!Fill()) return;
  const auto rows = ItemList.Items();
  const auto waits = std::ranges::find(rows, CanReceive, [](const auto& row) { return row->mRewardTaskState; });
  StopAllTasks();
  Run(MoveToReward(waits == rows.end() ? 0 : static_cast<int>(waits - rows.begin())));
}

bool ExceptCouponPage::Fill() {
  if (mActivityType > ActivityType::FestivalExchange) return false;  // the other activities have pages of their own
  const ActivityInfo activity(mActivityType);
  if (activity.id == 0) return false;  // it has just ended; the hub will notice
  ActivityTime = LanguageManager::GetAddColonValue("ActivityTimeInfo", AppendPos::Rear) + "<color=#95A0B1FF>" +
                 activity.duration + "</color>";
  ActiveInfoText = LocalizeUtils::GetActivityDes(activity.tag);

  _count = 0;
  switch (mActivityType) {
    case ActivityType::FestivalLogin:
      ShowLoginDays();
      break;
    case ActivityType::DailyPeriod:
      ShowPeriods();
      break;
    case ActivityType::DailyShare:
    case ActivityType::FestivalShare:
      ShowShare();
      break;
    case ActivityType::FestivalExchange:
      ShowVouchers();
      break;
    default:
      ShowTasks();
  }
  PageHepler::RemoveMoreoutItem(_count, ItemList);
  return true;
}

Routine ExceptCouponPage::MoveToReward(int position) {
  co_await Seconds(0.5f);
  const auto last = static_cast<float>(ItemList.Count() - 1);
  if (rect && last > 0) rect->SetPosition(1, (last - static_cast<float>(position)) / last);
}

// ---------------------------------------------------------------- what each activity has

Ref<DailyActiveItem> ExceptCouponPage::AddItem(int index, const std::string& info) {
  const auto item = UIBindingHelper::GetItem(_count++, ItemList);
  item->mActivityType = mActivityType;
  item->mIndex = index;
  item->targetType = "";
  item->Info = info;
  item->IsExchangeActivity = false;
  item->IsPrograssActive = false;
  return item;
}

static std::string Describe(ActivityType type, const std::string& code, float target) {
  const bool isInYuan = ProfileUtils::GetCurrencySymbol() == CurrencySymbol::CNY;  // `target` is in the same currency
  const auto bought = [&](const char* when) {
    return LanguageManager::GetValue(when) + LanguageManager::GetActiveLanguageSpace() +
           LocalizeUtils::GetComSumName(code, target);
  };
  switch (type) {
    case ActivityType::DailyCharge:
      return LanguageManager::GetValue(isInYuan ? "ActTarget_DailyCASH" : "ActTarget_DailyCASHGlobal", target);
    case ActivityType::SumCharge:
      return LanguageManager::GetValue(isInYuan ? "ActTarget_SumCASH" : "ActTarget_SumCASHGlobal", target);
    case ActivityType::DailyConsume:
      return bought("Target_Daily");
    case ActivityType::SumConsume:
      return bought("Target_Sum");
    default:
      return LanguageManager::GetValue("ActTarget_" + code, target);
  }
}

void ExceptCouponPage::ShowTasks() {
  const auto player = Tarn::OARewardTaskProfile::Of(mActivityType);
  const auto period = player ? player->GetActivePeriod() : nullptr;
  if (!period) return;
  for (int i = 0; i < std::ssize(period->taskList); i++) {
    const auto& task = period->taskList[i];
    const float target = task->GetTargetAmount();
    const auto item = AddItem(i, Describe(mActivityType, task->targetType, target));
    item->targetType = task->targetType;
    item->SetReward(task->reward);
    item->SetPrograss(player->GetActivePeriodTaskCompletedAmount(task->targetType), target);
    item->SetState(player->GetActivePeriodTaskState(i));
  }
}

static DateTime Now() { return Tarn::TimeManager::Inst()->ClientTrustyNowTime(); }

void ExceptCouponPage::ShowLoginDays() {
  double wait = 0;
  const int next = ProfileMgr::Get<FestivalLoginRwdProfile>()->GetActiveRewardDayIdx(wait);
  const auto festival = CfgDataCollection::Get<FestivalLoginRwdCfgData>()->GetActiveFestival(Now());
  int day = 0;
  for (const std::string& reward : festival->rewardList) {
    day++;
    const auto item = AddItem(day, LanguageManager::GetValue("day_" + std::to_string(day)));
    item->SetReward(reward);
    if (day > next || (day == next && wait > 0)) {
      item->SetState(Unfinish, UIDataUtils::BTN_Gray, "NotTime");
    } else {
      item->SetState(day < next ? Received : CanReceive);
    }
  }
}

/// The time of day as "8:30". `seconds` counts from midnight.
static std::string ClockText(float seconds) {
  const int minutes = static_cast<int>(seconds) / 60;
  return Format("{0}:{1:D2}", minutes / 60, minutes % 60);
}

void ExceptCouponPage::ShowPeriods() {
  for (const auto& period : CfgDataCollection::Get<DailyPeriodRwdCfgData>()->GetAllPeriod()) {
    const auto item = AddItem(period->id, LanguageManager::GetValue("ActTarget_Online", ClockText(period->startOffset),
                                                                    ClockText(period->startOffset + period->sustain)));
    item->SetReward(period->reward);
    switch (ProfileMgr::Get<DailyPeriodRwdProfile>()->GetPeriodState(period->id)) {
      case DailyPeriodRwdState::TimeNotArrived:
        item->SetState(Unfinish, UIDataUtils::BTN_Gray, "NotTime");
        break;
      case DailyPeriodRwdState::CanReceive:
        item->SetState(CanReceive);
        break;
      case DailyPeriodRwdState::Received:
        item->SetState(Received);
        break;
      case DailyPeriodRwdState::Passed:
        item->SetState(Received, nullptr, "TimeUnavailable");
        break;
    }
  }
}

void ExceptCouponPage::ShowShare() {
  const Ref<ShareRwdProfile> player = mActivityType == ActivityType::DailyShare
                                          ? Ref<ShareRwdProfile>(ProfileMgr::Get<DailyShareProfile>())
                                          : Ref<ShareRwdProfile>(ProfileMgr::Get<FestivalShareProfile>());
  const auto item = AddItem(0, LanguageManager::GetValue("ActTarget_Share", 1));
  item->targetType = "S";
  item->SetReward(player->GetReward());
  item->SetState(player->GetActivePeriodTaskState());
}

void ExceptCouponPage::ShowVouchers() {
  const auto player = ProfileMgr::Get<FestivalExchangeProfile>();
  for (const auto& voucher : CfgDataCollection::Get<FestivalExchangeCfgData>()->GetActivePeriod(Now())->voucherList) {
    const int times = player->GetExchangeTimes(voucher->voucherId), most = voucher->maxExchangeTimes;
    const auto item = AddItem(voucher->voucherId, LanguageManager::GetValue("CanExchangeTip", most));
    item->SetExchange(voucher);
    item->SetPrograss(static_cast<float>(times), static_cast<float>(most));
    if (times >= most) {
      item->SetState(Received, nullptr, "Exchanged");
    } else if (player->IsOwned(*voucher)) {
      item->SetState(Received, nullptr, "AlreadyHave");
    } else if (player->CanExchange(*voucher)) {
      item->SetState(CanReceive, nullptr, "Synthesis");
    } else {
      item->SetState(Unfinish, UIDataUtils::BTN_Gray, "Synthesis");
    }
  }
}

}  // namespace TarnGUI
