#include "ui/activities/pass/Helmet_TaskPage.h"

#include "activities/GoldenHelmetProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/tasks/DeedType.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/activities/pass/GoldenHelmetPage.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/TipsMar.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

namespace TarnGUI {

using UIMark::MarkManager;

static const GoldenHelmetCfgData& Pass() { return *CfgDataCollection::Get<GoldenHelmetCfgData>(); }
static int CurrentWeek() { return Pass().GetWeekIdxAtGivenTime(Tarn::TimeManager::Inst()->ServerTimestamp()); }
static void TellNotOpen() { TipsMar::Create(LanguageManager::GetValue("NotOpenYet"), TipsType::Warning); }

// ---------------------------------------------------------------- a task

/// Some tasks count seconds, which pages show in minutes or hours.
static int UnitOf(const GoldenHelmetTaskCfgDetail& task) {
  switch (static_cast<DeedType>(task.targetType)) {
    case DeedType::RankedSeconds:
    case DeedType::ActivitySeconds:
    case DeedType::SoloSeconds:
    case DeedType::TeamSeconds:
      return 60;
    case DeedType::FlightSeconds:
      return task.targetExtra == kFlightInHours ? 3600 : 60;
    default:
      return 1;
  }
}

static HelmetTaskContext::States StateOf(const GoldenHelmetTaskCfgDetail& task) {
  const auto profile = ProfileMgr::Get<GoldenHelmetProfile>();
  const bool isOver = GoldenHelmetPage::helmetExpire;
  if (profile->GetTicket() < 1 && task.cond != 0) return isOver ? HelmetTaskContext::Over : HelmetTaskContext::Locked;
  const int progress = profile->GetTaskTargetAmount(task.id);
  if (progress < 0) return HelmetTaskContext::Received;
  if (progress >= task.targetAmount) return HelmetTaskContext::WaitReceive;
  return isOver ? HelmetTaskContext::Over : HelmetTaskContext::Working;
}

void HelmetTaskContext::Fill(int id) {
  taskId = id;
  const auto task = Pass().GetTask(id);
  const int texts = task->targetType * 1000 + task->targetExtra, unit = UnitOf(*task);
  const int target = task->targetAmount / unit,
            progress = ProfileMgr::Get<GoldenHelmetProfile>()->GetTaskTargetAmount(id);
  TaskName = LocalizeUtils::GetHelmetTaskName(texts);
  TaskDes = LocalizeUtils::GetHelmetTaskDes(texts, {target});
  ProgressStr = LocalNumbers::Format("{0}/{1}", progress < 0 ? target : std::min(progress / unit, target), target);
  TaskScore = task->score;
  IsSilver = task->cond == 0;
  TaskState = StateOf(*task);
}

void HelmetTaskContext::OnTapGo() {
  const auto task = Pass().GetTask(taskId);
  constexpr int kWeek = 7 * Tarn::TimeManager::SecondsPerDay;
  task->openTime / kWeek >= CurrentWeek() ? TellNotOpen() : PageHepler::RedircetToPage(task->uiId);
}
void HelmetTaskContext::OnTapReceive() {
  if (TaskState == WaitReceive) ProfileMgr::Get<GoldenHelmetProfile>()->ReceiveGoldenHelmetTaskScore(taskId);
}

// ---------------------------------------------------------------- the page

void Helmet_TaskPage::OnBringIn() {
  ShowWeek(CurrentWeek());
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&Helmet_TaskPage::OnUserProfileUpdate));
}
/// A player who is looking at another week stays there.
void Helmet_TaskPage::OnNewPeriod() {
  const bool isOther = WeekStr != LanguageManager::GetValue("CurrentWeek") && WeekIndex <= CurrentWeek();
  ShowWeek(isOther ? WeekIndex.Value : CurrentWeek());
}

void Helmet_TaskPage::OnUserProfileUpdate() {
  RefreshBaseInfo();
  RefreshList();
  RefreshMark();
}
void Helmet_TaskPage::RefreshBaseInfo() {
  const int score = ProfileMgr::Get<GoldenHelmetProfile>()->GetCurrentScore(), level = Pass().GetLevel(score);
  const bool isMax = level >= Pass().MaxLevel();
  HelmetLevel = level;
  ProgressStr =
      isMax ? LanguageManager::GetValue("Max")
            : LocalNumbers::Format("{0}/{1}", score - Pass().GetMinScore(level), Pass().GetLevelUpNeedScore(level));
  LevProgress = isMax ? 1 : Pass().CalcLevelProgress(score);
}
void Helmet_TaskPage::RefreshList() {
  int count = 0, received = 0, total = 0;
  for (const auto& task : Pass().GetTaskListWithWeekIdx(WeekIndex)) {
    const auto row = UIBindingHelper::GetItem(count++, TaskList);
    row->Fill(task->id);
    total += task->score;
    if (row->TaskState == HelmetTaskContext::Received) received += task->score;
  }
  PageHepler::RemoveMoreoutItem(count, TaskList);
  ScoreProgressStr = LocalNumbers::Format("{0}/{1}", received, total);
}
void Helmet_TaskPage::RefreshMark() {
  PreHasReward = WeekIndex > 1 && MarkManager::MarkVisible_HelmetTaskExceptMe(WeekIndex, true);
  NextHasReward = MarkManager::MarkVisible_HelmetTaskExceptMe(WeekIndex, false);
}

void Helmet_TaskPage::ShowWeek(int week) {
  WeekIndex = week;
  WeekStr = week == CurrentWeek() ? LanguageManager::GetValue("CurrentWeek") : LanguageManager::GetValue("Week", week);
  if (scroll) scroll->SetPosition(1, 1);
  OnUserProfileUpdate();
  Run(FoucsFirstCanRecieve());
}
void Helmet_TaskPage::OnTapPreWeek() {
  if (WeekIndex > 1) ShowWeek(WeekIndex - 1);
}
void Helmet_TaskPage::OnTapNextWeek() { WeekIndex >= CurrentWeek() ? TellNotOpen() : ShowWeek(WeekIndex + 1); }

Routine Helmet_TaskPage::FoucsFirstCanRecieve() {
  co_await Seconds(0.5f);
  const auto rows = TaskList.Items();
  const auto first =
      std::ranges::find_if(rows, [](const auto& row) { return row->TaskState == HelmetTaskContext::WaitReceive; });
  if (!scroll || first == rows.end()) co_return;
  const auto index = static_cast<int>(first - rows.begin());
  ScrollRectExtend::Move2TargetPosition(scroll, scroll->Content->Child(index).Get<Box>(), 0.2f);
}

}  // namespace TarnGUI
