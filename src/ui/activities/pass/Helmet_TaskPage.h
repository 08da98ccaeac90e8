#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A task of the season pass.
class HelmetTaskContext : public ItemContext {
 public:
  enum States {
    Locked = 0,  // only with a ticket
    Working = 1,
    WaitReceive = 2,
    Received = 3,
    Over = 4,  // the season ended before the task was done
  };

  int taskId = 0;
  Property<std::string> TaskName, TaskDes, ProgressStr;
  Property<int> TaskScore;
  /// One of the `States`.
  Property<int> TaskState;
  /// Whether the task needs no ticket.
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
  /// The points that the week's tasks have given, and those that all of them give.
  Property<std::string> ScoreProgressStr;
  // The red dots for earlier and later weeks.
  Property<bool> PreHasReward, NextHasReward;
  Collection<HelmetTaskContext> TaskList;
  Ref<ScrollView> scroll;

  void OnBringIn() override;
  void OnNewPeriod() override;
  void OnUserProfileUpdate();
  void OnTapPreWeek();
  void OnTapNextWeek();

  // ---- its steps
  /// Shows the player's level.
  void RefreshBaseInfo();
  void RefreshList();
  void RefreshMark();

 private:
  void ShowWeek(int week);
  Routine FoucsFirstCanRecieve();
};

}  // namespace TarnGUI
