#include "ui/activities/tasks/Task_GrowPage.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "core/events/Messenger.h"
#include "profiles/records/GrowUpProfile.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

namespace TarnGUI {

void GrowContext::Refresh() {
  state = ProfileMgr::Get<GrowUpProfile>()->GetGrowUpPointStatus(Level);
  const bool isLocked = state == GrowUpPointStatus::Lock;
  Received = state == GrowUpPointStatus::Recieved;
  NextOpen = !isLocked && UserProfile::Inst()->Level > Level;
  Icon = isLocked ? "Milestone_Locking" : Received ? "Milestone_Received" : "Milestone_Available";
  BubbleIcon = isLocked ? "Milestone_bubble_Locking" : "Milestone_bubble";
}

static std::string FunctionNames(const GrowUpPoint& point) {
  std::string names;
  for (const int id : point.func) names += (names.empty() ? "" : "\n") + LocalizeUtils::GetFunctionName(id);
  return names;
}

void Task_GrowPage::OnCreate() { GrowList.OnItemSelect += {this, &Task_GrowPage::GrowList_OnItemSelect}; }

void Task_GrowPage::OnBringIn() {
  Run(InitMileStone());
  Select(0);
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&Task_GrowPage::OnUserProfileUpdate));
}
void Task_GrowPage::OnDismiss() { StopAllTasks(); }

Routine Task_GrowPage::InitMileStone() {
  constexpr int kAtOnce = 10;
  const auto& points = CfgDataCollection::Get<GrowUpCfgData>()->GetAllGrowUpPoints();
  int count = 0;
  for (const auto& point : points) {
    const auto row = UIBindingHelper::GetItem(count++, GrowList);
    row->Level = point->level;
    row->UnlockTip = FunctionNames(*point);
    row->BubbleVisible = !point->func.empty();
    row->LineVisible = point != points.back();
    row->Refresh();
    if (count % kAtOnce == 0) co_await NextFrame;
  }
  PageHepler::RemoveMoreoutItem(count, GrowList);
  co_await NextFrame;

  const auto rows = GrowList.Items();
  const auto waits = std::ranges::find(rows, GrowUpPointStatus::Achieve, [](const auto& row) { return row->state; });
  const int reached = static_cast<int>(
      std::ranges::count_if(rows, [](const auto& row) { return row->Level <= UserProfile::Inst()->Level; }));
  Select(waits == rows.end() ? reached - 1 : static_cast<int>(waits - rows.begin()));
  if (!scroll || rows.empty()) co_return;
  ScrollRectExtend::Move2TargetPosition(scroll, scroll->Content->Child(SelectedIndex).Get<Box>(), 0.5f, true);
}

void Task_GrowPage::Select(int index) {
  if (const auto row = GrowList.GetItem(std::max(index, 0))) GrowList_OnItemSelect(row);
}

void Task_GrowPage::GrowList_OnItemSelect(const Ref<ItemContext>& item) {
  const auto row = item.As<GrowContext>();
  Level = row->Level;
  SelectedIndex = row->PositionIndex;
  State = static_cast<int>(row->state);
  HasFuncUnlock = row->BubbleVisible;
  UnlockTip = row->UnlockTip;
  GoldLimit = CfgDataCollection::Get<ExpCfgData>()->GetDailyGold(Level);
  const auto point = CfgDataCollection::Get<GrowUpCfgData>()->GetGrowUpPoint(Level);
  const auto rewards = ChestRewardResponseItem::Parse(point ? point->reward : "");
  RewardGold = rewards.empty() ? 0 : rewards[0].amount;
  HasRewardSecond = rewards.size() > 1;
  RewardSecondVal = rewards.size() > 1 ? rewards[1].amount : 0;
  GrowList.SelectedItem = nullptr;
}

void Task_GrowPage::OnUserProfileUpdate() {
  for (const auto& row : GrowList.Items()) row->Refresh();
  Select(SelectedIndex);
}

void Task_GrowPage::OnTapReceive() { ProfileMgr::Get<GrowUpProfile>()->ReceiveGrowUpPointReward(Level); }

}  // namespace TarnGUI
