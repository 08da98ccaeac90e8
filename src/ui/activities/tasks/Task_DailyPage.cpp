#include "ui/activities/tasks/Task_DailyPage.h"

#include "activities/DailyTaskProfile.h"
#include "activities/ScoreBoxProfile.h"
#include "config/CfgDataCollection.h"
#include "config/tasks/DailyTaskCfgData.h"
#include "config/tasks/DeedType.h"
#include "config/tasks/ScoreBoxCfgData.h"
#include "core/Invoker.h"
#include "core/events/Messenger.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

namespace TarnGUI {

static Ref<DailyTaskCfgDetail> RowOf(int taskId) {
  return CfgDataCollection::Get<DailyTaskCfgData>()->GetDailyTaskCfgDetail(taskId);
}

// ---------------------------------------------------------------- a reward

void RewardContext::Fill(const std::string& rewardId, int amount, const RewardPreview::Origin& from) {
  _rewardId = rewardId;
  _from = from;
  glm::vec3 euler(0), scale(1);
  RewardIcon = rewardId == "liveness" ? "Icon_Activity" : UIDataUtils::GetRewardIcon(rewardId, euler, scale, -1, false);
  RewardVal = LocalNumbers::Format("x{0}", amount);
  IconEuler = euler;
  IconScale = scale;
}
void RewardContext::OnTapRes() { RewardPreview::ShowCloseUp(_rewardId, _from); }
void RewardContext::OnLongPress(const List& param) { RewardPreview::ShowBubble(_rewardId, param); }

// ---------------------------------------------------------------- a task

void DailyTaskContext::OnTapReceive() { ProfileMgr::Get<DailyTaskProfile>()->ReceiveDailyTaskReward(slot, taskId); }
void DailyTaskContext::OnTapGo() {
  if (const auto row = RowOf(taskId)) PageHepler::RedircetToPage(row->redirect);
}

static void ShowRewards(Collection<RewardContext>& list, const DailyTaskCfgDetail& task) {
  auto rewards = ChestRewardResponseItem::Parse(task.reward);
  rewards.push_back({.resId = "liveness", .amount = task.score});
  int count = 0;
  for (const auto& reward : rewards) {
    UIBindingHelper::GetItem(count++, list)->Fill(reward.resId, reward.amount, {"TaskPage", "", ""});
  }
  PageHepler::RemoveMoreoutItem(count, list);
}

void Task_DailyPage::RefreshTasks() {
  int count = 0;
  for (int slot = 1; slot <= DailyTaskProfile::Slots; slot++) {
    const auto record = ProfileMgr::Get<DailyTaskProfile>()->GetDailyTaskRecordDetail(slot);
    if (!record) continue;
    const auto task = RowOf(record->id);
    const auto type = static_cast<DeedType>(task->taskType);
    const int unit = type == DeedType::SoloSeconds || type == DeedType::FlightSeconds ? 60 : 1;  // shown as minutes
    const int target = task->targetAmount / unit;
    const auto row = UIBindingHelper::GetItem(count++, TaskList);
    row->slot = slot;
    row->taskId = record->id;
    row->TaskIcon = UIDataUtils::IconId2Name(task->iconId);
    row->TaskName = LocalizeUtils::GetTaskName(record->id);
    row->TaskDes = LocalizeUtils::GetTaskDes(record->id, target);
    row->ProgressStr = LocalNumbers::Format("{0}/{1}", std::min(record->current / unit, target), target);
    row->State = static_cast<int>(record->GetTaskState());
    row->IsRare = slot == DailyTaskProfile::Slots;
    ShowRewards(row->RewardList, *task);
  }
  PageHepler::RemoveMoreoutItem(count, TaskList);
}

// ---------------------------------------------------------------- the boxes

void ScoreBoxContext::Click() {
  constexpr int kOpen = 1;
  if (State == kOpen) return ProfileMgr::Get<ScoreBoxProfile>()->ReceiveScoreBoxReward(boxId);
  const auto box = CfgDataCollection::Get<ScoreBoxCfgData>()->GetScoreBoxCfgDetail(boxId);
  if (box) PageMgr::ShowPopPage("PopPage_ScoreBoxRwds", PageParam::Hash("reward", box->reward, "live", box->score));
}

float ScoreBoxContext::BarProgress(float progress, const Ref<Box>& bar, float boxWidth) {
  constexpr float kParts = 5;
  const float width = bar ? bar->Size().x : 0;
  if (width <= kParts * boxWidth) return progress;
  const float part = (width + (0.5f - kParts) * boxWidth) / kParts;  // the part of the bar between two boxes
  const float before = std::clamp(std::ceil(progress * kParts - 0.001f) - 1, 0.f, kParts - 1);
  const float filled = part * (progress * kParts - before) + before * (part + boxWidth);
  return std::clamp(filled / width, 0.f, 1.f);
}

void Task_DailyPage::RefreshBoxes() {
  constexpr int kFull = 100;
  const auto profile = ProfileMgr::Get<ScoreBoxProfile>();
  const int score = std::clamp(profile->Score, 0, kFull);
  ScoreProgress = ScoreBoxContext::BarProgress(static_cast<float>(score) / kFull, scoreProgressRect, scoreBoxWidth);
  ScoreStr = LocalNumbers::Format("{0}/{1}", score, kFull);
  int count = 0;
  for (const ScoreBoxRecordDetail& box : profile->GetAllScoreBox()) {
    const auto row = UIBindingHelper::GetItem(count, ScoreBoxList);
    row->boxId = box.id;
    row->Score = CfgDataCollection::Get<ScoreBoxCfgData>()->GetScoreBoxCfgDetail(box.id)->score;
    row->State = score < row->Score ? 0 : box.recieve < 1 ? 1 : 2;
    row->BgIcon = UIDataUtils::GetScoreBgIcon(row->State);
    row->BoxIcon = UIDataUtils::GetScoreBoxIcon(count++);
  }
  PageHepler::RemoveMoreoutItem(count, ScoreBoxList);
}

// ---------------------------------------------------------------- the page

void Task_DailyPage::OnBringIn() {
  if (scroll) scroll->SetPosition(1, 1);
  Refresh();
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&Task_DailyPage::Refresh));
  hasAsked = false;
  CheckStale();
  CallWhileOpen(&Task_DailyPage::CheckStale, 2, 2);
}

void Task_DailyPage::OnFinishBringIn() {
  Tarn::Invoker::Inst()->InvokeDelayRealTime({this, &Task_DailyPage::ScrollToReward}, 0.5f);
}

void Task_DailyPage::Refresh() {
  RefreshBoxes();
  RefreshTasks();
}

void Task_DailyPage::CheckStale() {
  if (hasAsked || ProfileMgr::Get<DailyTaskProfile>()->TimeToNextRefresh() > 0) return;
  hasAsked = true;
  Client::Tell("RefreshDailyTask");
}

void Task_DailyPage::ScrollToReward() {
  if (!Shown || !scroll) return;
  const auto rows = TaskList.Items();
  const auto waits = std::ranges::find(rows, static_cast<int>(DailyTaskState::WaitReceive),
                                       [](const auto& row) { return row->State.Value; });
  const auto index = waits - rows.begin();
  if (waits == rows.end() || index == 0) return;
  ScrollRectExtend::Move2TargetPosition(scroll, scroll->Content->Child(static_cast<int>(index)).Get<Box>(), 0.5f);
}

}  // namespace TarnGUI
