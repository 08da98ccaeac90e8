#include "ui/activities/newcomers/NewbieActivePage.h"

#include "activities/GrowFundProfile.h"
#include "activities/MedalOfHonorProfile.h"
#include "activities/TeamCarnivalProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/MedalOfHonorCfgData.h"
#include "config/events/NewcomerCfgData.h"
#include "core/events/Messenger.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/shop/RewardPreview.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

namespace TarnGUI {

using enum Tarn::RewardTaskState;
using UIMark::MarkManager;
using Config = CfgDataCollection;

// ---------------------------------------------------------------- the three events

namespace {

struct NewbieEvent {
  const char* Mark;
  bool (*IsOver)();
  double (*Start)();
  float (*Duration)();
};
template <class Profile, class Table>
constexpr NewbieEvent Event(const char* mark) {
  return {mark, [] { return ProfileMgr::Get<Profile>()->IsOutOfDate(); },
          [] { return ProfileMgr::Get<Profile>()->RegisterTime; }, [] { return Config::Get<Table>()->Duration; }};
}

/// `actId` of their buttons is one more than the place here.
constexpr int kFund = 1, kMedals = 2, kCarnival = 3;
constexpr NewbieEvent kEvents[] = {
    Event<GrowFundProfile, GrowFundCfgData>("GrowFund"),
    Event<MedalOfHonorProfile, MedalOfHonorCfgData>("MedalHonor"),
    Event<TeamCarnivalProfile, TeamCarnivalCfgData>("TeamCarnival"),
};
const NewbieEvent& EventOf(int actId) { return kEvents[actId - 1]; }

/// Tasks can't be done any more once the event is over.
const char* UndoneText(int actId) { return EventOf(actId).IsOver() ? "UnFinish" : "Uncompleted"; }

}  // namespace

// ---------------------------------------------------------------- the page

void NewbieActivePage::OnCreate() { LeftBtnList.OnItemSelect += {this, &NewbieActivePage::BtnClick}; }

void NewbieActivePage::OnBringIn() {
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&NewbieActivePage::RefreshPage));
  OnNewPeriod();
}
void NewbieActivePage::OnNewPeriod() {
  SetLeftBtnGroup();
  const auto buttons = LeftBtnList.Items();
  const auto last = std::ranges::find(buttons, _chosen, [](const auto& button) { return button->actId; });
  BtnClick(last == buttons.end() ? buttons[0] : *last);
}
void NewbieActivePage::OnDismiss() { StopAllTasks(); }

/// Events that are over come last.
void NewbieActivePage::SetLeftBtnGroup() {
  int count = 0;
  for (const bool isOver : {false, true}) {
    for (int i = 0; i < std::ssize(kEvents); i++) {
      if (kEvents[i].IsOver() != isOver) continue;
      const auto button = UIBindingHelper::GetItem(count++, LeftBtnList);
      button->actId = i + 1;
      button->NameLabel = LocalizeUtils::GetNewbieBtnName(i);
      button->TimeLable = LocalizeUtils::GetNewbieBtnInfo(i);
      button->IconActive = true;
      button->BtnOutImage = isOver ? "Tag_2" : "Tag_1";
      button->BtnText = LanguageManager::GetValue(isOver ? "Overdue" : "LimitedTime");
      button->TextColor = isOver;
    }
  }
}

void NewbieActivePage::BtnClick(const Ref<ItemContext>& item) {
  const auto chosen = item.As<DailyActiveBtn>();
  if (!chosen) return;
  _chosen = chosen->actId;
  for (const auto& button : LeftBtnList.Items()) button->BtnActive = button == chosen;
  LeftBtnList.SelectedItem = nullptr;
  MarkManager::StoreOa(EventOf(_chosen).Mark, 1);
  RefreshPage();
}

void NewbieActivePage::Update() {
  if (Shown) RefreshMark();
}
void NewbieActivePage::RefreshMark() {
  for (const auto& button : LeftBtnList.Items()) {
    const char* mark = EventOf(button->actId).Mark;
    button->MarkVisible = MarkManager::IsNewOa(mark, 1) || MarkManager::HasRewardToReceive(mark);
  }
}

void NewbieActivePage::RefreshPage() {
  const NewbieEvent& event = EventOf(_chosen);
  const float days = event.Duration() / 86400;
  ActivityTime = LanguageManager::GetAddColonValue("ActivityTimeInfo", AppendPos::Rear) + "<color=#9CA8BAFF>" +
                 ProfileUtils::MakeTimePeriod(event.Start(), event.Duration()) + "</color>";
  ActivityInfo = LocalizeUtils::GetNewbieContextInfo(_chosen, LocalNumbers::Text(days));
  IsGrowUpShow = _chosen != kMedals;
  IsGrowFound = _chosen == kFund;
  CanCharge = !event.IsOver();
  _chosen == kFund ? ShowFund() : _chosen == kMedals ? ShowMedals() : ShowCarnival();
}

// ---------------------------------------------------------------- rewards

static void SetUndone(GrowUpItem& row, int actId) { row.SetState(Unfinish, UIDataUtils::BTN_Gray, UndoneText(actId)); }

void NewbieActivePage::ShowFund() {
  const auto fund = ProfileMgr::Get<GrowFundProfile>();
  const bool isInYuan = ProfileUtils::GetCurrencySymbol() == CurrencySymbol::CNY;
  ChargeMoney = LanguageManager::GetValue(isInYuan ? "ChargeMoney" : "ChargeMoney_Global",
                                          LocalNumbers::Text(fund->GetCurrentRechargeAmount()));
  int count = 0, waits = 0;
  for (const auto& task : Config::Get<GrowFundCfgData>()->GetTaskList()) {
    const auto row = UIBindingHelper::GetItem(count, GrowUpItemList);
    row->IsGrowFund = true;
    row->mIndex = count;
    row->Info = LanguageManager::GetValue("NewbieGrowInfo", task->targetAmount);
    row->SetReward(task->reward);
    int level;
    const auto state = fund->GetTaskState(count, level);
    row->SetPrograss(static_cast<float>(level), task->targetAmount);
    if (state != Unfinish) {
      row->SetState(state);
    } else if (fund->IsOutOfDate()) {
      row->IsPrograssActive = false;  // later levels don't count any more
      row->SetState(state, UIDataUtils::BTN_Gray, "TimeUnavailable");
    } else {
      SetUndone(*row, kFund);
    }
    if (state == CanReceive && waits == 0) waits = count;
    count++;
  }
  PageHepler::RemoveMoreoutItem(count, GrowUpItemList);
  StopAllTasks();
  Run(AutoMove(waits));
}

Routine NewbieActivePage::AutoMove(int index) {
  co_await RealSeconds(0.2f);
  if (!mScrollRect || index >= mScrollRect->Content->ChildCount()) co_return;
  ScrollRectExtend::Move2TargetPosition(mScrollRect, mScrollRect->Content->Child(index).Get<Box>(), 0.2f);
}

void NewbieActivePage::ShowCarnival() {
  int count = 0;
  for (const auto& task : Config::Get<TeamCarnivalCfgData>()->GetTaskList()) {
    const auto row = UIBindingHelper::GetItem(count++, GrowUpItemList);
    const int progress = ProfileMgr::Get<TeamCarnivalProfile>()->GetTaskProgress(task->id), target = task->targetAmount;
    const bool isReceived = progress < 0, isDone = isReceived || progress >= target;
    row->IsGrowFund = false;
    row->mIndex = task->id;
    row->Info = LanguageManager::GetValue("NewbieCarnival", target);
    row->SetReward(task->reward);
    row->SetPrograss(static_cast<float>(isDone ? target : progress), static_cast<float>(target));
    isDone ? row->SetState(isReceived ? Received : CanReceive) : SetUndone(*row, kCarnival);
  }
  PageHepler::RemoveMoreoutItem(count, GrowUpItemList);
}

void GrowUpItem::Click() {
  if (mRewardTaskState == CanReceive) {
    IsGrowFund ? ProfileMgr::Get<GrowFundProfile>()->ReceiveReward(mIndex)
               : ProfileMgr::Get<TeamCarnivalProfile>()->ReceiveTeamCarnivalReward(mIndex);
  } else if (IsGrowFund && mRewardTaskState == Unfinish && !ProfileMgr::Get<GrowFundProfile>()->IsOutOfDate()) {
    const bool hasPaid = ProfileMgr::Get<GrowFundProfile>()->AchieveRechargeTarget();
    TipsMar::Create(hasPaid ? "LevelUpFundTip2" : "LevelUpFundTip1", TipsType::Warning);
  }
}

void NewbieActivePage::ChargeBtn() {
  PageMgr::Hide("DailyFilexiblePage");
  PageMgr::ShowBasePage("HypermarketPage", PageParam::Hash("Index", 0));
}

// ---------------------------------------------------------------- planes

void NewbieActivePage::ShowMedals() {
  int count = 0;
  for (const auto& task : Config::Get<MedalOfHonorCfgData>()->GetTaskList()) {
    const auto row = UIBindingHelper::GetItem(count++, PlaneCardList);
    const int progress = ProfileMgr::Get<MedalOfHonorProfile>()->GetTaskProgress(task->id);
    const auto rewards = ChestRewardResponseItem::Parse(task->reward);
    row->mCarId = task->id;
    row->mReward = rewards.empty() ? 0 : ChestRewardResponseItem::PlaneOf(rewards[0].resId).value_or(0);
    row->PlaneName = LocalizeUtils::GetPlaneName(row->mReward);
    row->TargetNum = LocalNumbers::Text(task->targetAmount);
    row->ImageChange = "Gift_Aircraft_" + std::to_string(task->id);
    row->UnfinishText = LanguageManager::GetValue(UndoneText(kMedals));
    row->ItemState = static_cast<int>(progress < 0 ? Received : progress >= task->targetAmount ? CanReceive : Unfinish);
  }
  PageHepler::RemoveMoreoutItem(count, PlaneCardList);
}

void PlaneCardItem::Click() {
  if (ItemState == static_cast<int>(CanReceive)) {
    ProfileMgr::Get<MedalOfHonorProfile>()->ReceiveMedalOfHonorReward(mCarId);
  } else if (ItemState == static_cast<int>(Unfinish)) {
    RewardPreview::ShowCloseUp("FJ_" + std::to_string(mReward), {"MainPage", "", "DailyFilexiblePage"});
  }
}

}  // namespace TarnGUI
