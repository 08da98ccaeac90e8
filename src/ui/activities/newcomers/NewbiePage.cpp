#include "ui/activities/newcomers/NewbiePage.h"

#include "activities/NewbieRecordProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/NewbieCarnivalCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

using enum Tarn::RewardTaskState;
using Tarn::TimeFormatter, Tarn::TimeManager;

constexpr int kDays = 7;

static auto Player() { return ProfileMgr::Get<NewbieRecordProfile>(); }
static int Today() { return Player()->GetDaysAfterRegister() + 1; }
static const NewbieCarnivalCfgData& Table() { return *CfgDataCollection::Get<NewbieCarnivalCfgData>(); }

// ---------------------------------------------------------------- the page

void NewbiePage::OnCreate() { LeftBtnList.OnItemSelect += {this, &NewbiePage::BtnList_Click}; }

void NewbiePage::OnBringIn() {
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&NewbiePage::RefreshItems));
  RefreshDays();
  Info = LanguageManager::GetAddColonValue("ActivityTimeInfo", AppendPos::Rear) +
         ProfileUtils::MakeTimePeriod(Player()->RegisterTime, Table().Duration);
  BtnList_Click(LeftBtnList.GetItem(std::clamp(Today(), 1, kDays) - 1));
  RefreshTimeInfo();
  if (!Player()->IsOutOfDate()) CallWhileOpen(&NewbiePage::RefreshTimeInfo, 1, 1);
}

void NewbiePage::OnNewPeriod() {
  RefreshDays();
  RefreshMark();
}
void NewbiePage::OnDismiss() {
  if (const auto page = FindOpenPage<MainPage>()) page->WelcomeNewPlane();
}

void NewbiePage::RefreshTimeInfo() {
  const bool isOver = Player()->IsOutOfDate();
  const double left = Player()->OutDateTime - TimeManager::Inst()->ServerTimestamp();
  TimeInfo = isOver ? LanguageManager::GetValue("ActivityEnds")
                    : TimeFormatter::FormatTimeForPvpBounds(left, TimeFormatter::TimeUnitType::t1);
  if (!isOver) return;
  CancelCalls();
  RefreshItems();
}

void NewbiePage::RefreshItems() {
  RefreshItem(_day);
  RefreshBottomItem();
  RefreshMark();
}

// ---------------------------------------------------------------- the days

void NewbiePage::RefreshDays() {
  for (int day = 1; day <= kDays; day++) {
    const auto button = UIBindingHelper::GetItem(day - 1, LeftBtnList);
    button->mIndex = day;
    button->BtnName = LocalizeUtils::GetNumberWithChinese(day);
    button->BtnMask = day > Today();
  }
}

void NewbiePage::BtnList_Click(const Ref<ItemContext>& item) {
  LeftBtnList.SelectedItem = nullptr;
  const auto chosen = item.As<HappyBtn>();
  if (chosen->BtnMask) {
    return TipsMar::Create(LanguageManager::GetValue("SignTip", chosen->mIndex), TipsType::Warning);
  }
  _day = chosen->mIndex;
  for (const auto& button : LeftBtnList.Items()) button->BtnActive = button == chosen;
  RefreshItems();
  const auto rows = ItemList.Items();
  const auto waits = std::ranges::find(rows, CanReceive, [](const auto& row) { return row->mRewardTaskState; });
  const auto place = waits == rows.end() ? 0.f : static_cast<float>(waits - rows.begin());
  if (mScroll && !rows.empty()) mScroll->SetPosition(1, 1 - place / static_cast<float>(rows.size()));
}

void NewbiePage::RefreshMark() {
  for (const auto& button : LeftBtnList.Items()) {
    const auto tasks = Table().GetNewbieTaskList(button->mIndex);
    button->MarkVisible = !button->BtnMask && std::ranges::any_of(tasks, [](const auto& task) {
      return Player()->GetTaskProgress(task->combineId) >= task->targetAmount;
    });
  }
}

void NewbiePage::RefreshItem(int day) {
  constexpr int kFlightTime = 7;  // its task counts seconds, and shows minutes
  int number = 0;
  for (const auto& task : Table().GetNewbieTaskList(day)) {
    const auto row = UIBindingHelper::GetItem(number++, ItemList);
    const int unit = number == kFlightTime ? 60 : 1, target = task->targetAmount / unit;
    const int progress = Player()->GetTaskProgress(task->combineId);
    const bool isDone = progress < 0 || progress >= task->targetAmount;
    row->mIndex = task->combineId;
    row->mPage = task->toPage;
    row->MissionName = LocalizeUtils::GetSevenDayTitle(number);
    row->Info = LanguageManager::GetValue("SevenDayInfo_" + std::to_string(number), target);
    row->SetReward(task->reward);
    row->SetPrograss(static_cast<float>(isDone ? target : progress / unit), static_cast<float>(target));
    if (isDone) {
      row->SetState(progress < 0 ? Received : CanReceive);
    } else if (Player()->IsOutOfDate()) {
      row->SetState(Unfinish, UIDataUtils::BTN_Gray, "UnFinish");
    } else {
      row->SetState(Unfinish, nullptr, task->toPage == 0 ? "UnFinish" : nullptr);
    }
  }
  PageHepler::RemoveMoreoutItem(number, ItemList);
}

void NewPlayerHappyItem::Click() {
  if (mRewardTaskState == CanReceive) {
    Player()->ReceiveNewbieTaskReward(mIndex);
  } else if (mRewardTaskState == Unfinish && !Player()->IsOutOfDate() && mPage != 0) {
    PageHepler::RedircetToPage(mPage);
  }
}

// ---------------------------------------------------------------- the boxes

void NewbiePage::RefreshBottomItem() {
  constexpr int kAll = 50;  // the end of the bar, even if the table has fewer or more tasks
  const int done = Player()->GetCompleteTaskNum();
  PrograssNum = ScoreBoxContext::BarProgress(static_cast<float>(done) / kAll, scoreProgressRect, scoreBoxWidth);
  PrograssText = LocalNumbers::Format("{0}/{1}", done, kAll);
  int count = 0;
  for (const auto& box : Table().GetNewbieSumList()) {
    const auto row = UIBindingHelper::GetItem(count++, BottomItemList);
    const auto plane = ChestRewardResponseItem::PlaneOf(box->reward);
    row->boxId = box->id;
    row->mRewards = box->reward + ":" + std::to_string(box->rewardnum);
    row->Score = box->targetAmount;
    row->State = static_cast<int>(Player()->GetSumRwdTaskState(box->id));
    row->BgIcon = UIDataUtils::GetScoreBgIcon(row->State);
    row->BoxIcon = plane ? UIDataUtils::GetPlaneSamllSprite(*plane) : "7days_Chest_" + std::to_string(count);
  }
  PageHepler::RemoveMoreoutItem(count, BottomItemList);
}

void HappyBottomItem::Click() {
  if (State == static_cast<int>(CanReceive)) return Player()->ReceiveNewbieSumTaskReward(boxId, mRewards);
  PageMgr::ShowPopPage("DailySignRewardPage",
                       PageParam::Hash("ID", mRewards, "dayIdx", Score.GetValue(), "IsDailySign", false));
}

}  // namespace TarnGUI
