#pragma once
#include "config/modes/CareerTask.h"
#include "ui/hud/results/GameOver_Base.h"

namespace TarnGUI {

/// The task for one star of a career mission.
class SubtaskStatusContext : public ItemContext {
 public:
  Property<std::string> SubtaskIntro;
  /// What this battle gave for the star.
  Property<std::string> Reward, RewardIcon;
  Property<bool> IsCompleted;
  Property<bool> IsNew, TweenSignal;
};

/// The end of a career mission: its stars light up, then its rewards come.
class GameOver_Career : public GameOver_Base {
 public:
  Property<std::string> GameTime, CannonHitRateStr, ArmorRemain;
  /// False in missions that ask for armour: they show `ArmorRemain` instead.
  Property<bool> ShowTime;
  Property<bool> IsCannonOnlyMode;
  Property<int> SubTaskCnt;
  Collection<SubtaskStatusContext> SubTaskList;

  void OnCreate() override;
  void OnTapBtn2() override;
  /// Brings in the stars, and then the rewards.
  Routine PlayStar();

 private:
  void ShowOutcome();
  void ShowSubtasks(const std::vector<CareerSubtask>& subtasks, int enemy);

  int newStar = 0;
  int rewardCnt = 0;
};

}  // namespace TarnGUI
