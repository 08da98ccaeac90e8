#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"
#include "ui/shop/RewardPreview.h"

namespace TarnGUI {

/// One reward of a task or a notice, in a small cell: a tap tells what it is, or shows it in the hangar.
class RewardContext : public ItemContext {
 public:
  Property<std::string> RewardIcon, RewardVal;
  Property<glm::vec3> IconScale, IconEuler;

  /// `from` is the page that has the cell.
  void Fill(const std::string& rewardId, int amount, const RewardPreview::Origin& from);
  void OnTapRes();
  void OnLongPress(const List& param);

 private:
  std::string _rewardId;
  RewardPreview::Origin _from{};
};

/// A task of today.
class DailyTaskContext : public ItemContext {
 public:
  int slot = 0;
  int taskId = 0;
  Property<std::string> TaskName, TaskDes, TaskIcon, ProgressStr;
  /// A `DailyTaskState`.
  Property<int> State;
  Property<bool> IsRare;
  Collection<RewardContext> RewardList;

  void OnTapReceive();
  /// Opens the page where the task can be done.
  void OnTapGo();
};

/// A box on the bar of today's score.
class ScoreBoxContext : public ItemContext {
 public:
  int boxId = 0;
  Property<int> Score;  // the score that opens it
  Property<std::string> BgIcon, BoxIcon;
  /// 0 is closed, 1 open, 2 empty.
  Property<int> State;

  /// Takes what is in the box, or shows it.
  void Click() override;

  /// The boxes cover a part of the bar at every fifth of the score, so the bar only grows between them.
  static float BarProgress(float progress, const Ref<Box>& bar, float boxWidth);
};

/// The tasks of today, and the boxes that open with their score.
class Task_DailyPage : public AbstractPage {
 public:
  Property<float> ScoreProgress;
  Property<std::string> ScoreStr;
  Collection<ScoreBoxContext> ScoreBoxList;
  Collection<DailyTaskContext> TaskList;

  Ref<ScrollView> scroll;
  Ref<Box> scoreProgressRect;
  /// The width that a box covers on the bar.
  float scoreBoxWidth = 140;

  void OnBringIn() override;
  void OnFinishBringIn() override;
  void Refresh();
  /// Asks the server for the next day's tasks when they are due, once while the page is open.
  void CheckStale();
  void ScrollToReward();

 private:
  void RefreshBoxes();
  void RefreshTasks();

  bool hasAsked = false;
};

}  // namespace TarnGUI
