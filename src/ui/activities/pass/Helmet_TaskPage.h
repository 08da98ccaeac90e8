#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A task of the season pass.
class HelmetTaskContext : public ItemContext {
 public:
  enum TaskState {
    Locked = 0,  // only with a ticket
    Working = 1,
    WaitReceive = 2,
    Received = 3,
    Over = 4,  // the season has ended before
  };

  int taskId = 0;
  Property<std::string> TaskName, TaskDes, ProgressStr;
  Property<int> TaskScore;
  /// See above.
  Property<int> State;
  /// For everybody.
  Property<bool> IsSilver;

  void Fill(int taskId);
  void OnTapGo();
  void OnTapReceive();
};

/// The tasks of the season pass, one week at a time.
class Helmet_TaskPage : public AbstractPage {
 public:
  Property<int> HelmetLevel;
  Property<std::string> ProgressStr;
  Property<float> LevProgress;
  Property<int> WeekIndex;
  Property<std::string> WeekStr;
  /// What the week's tasks have given, and what all of them give.
  Property<std::string> ScoreProgressStr;
  // Red dots of the other weeks.
  Property<bool> PreHasReward, NextHasReward;
  Collection<HelmetTaskContext> TaskList;
  Ref<ScrollView> scroll;

  void OnBringIn() override;
  void OnNewPeriod() override;
  void OnUserProfileUpdate();
  void OnTapPreWeek();
  void OnTapNextWeek();

  // ---- its steps
  /// The player's level.
  void RefreshBaseInfo();
  void RefreshList();
  void RefreshMark();

 private:
  void ShowWeek(int week);
  Routine FoucsFirstCanRecieve();
};

}  // namespace TarnGUI
