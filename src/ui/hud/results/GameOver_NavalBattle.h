#pragma once
#include "config/bases/NavalBattleBean.h"
#include "config/bases/NavalBattleRewardBean.h"
#include "ui/hud/results/GameOver_Base.h"

namespace TarnGUI {

/// A task of a naval level, and what it gave when it was new.
class NavalBattleResultContext : public ItemContext {
 public:
  Property<std::string> TaskTitle, TaskDes;
  Property<bool> IsNew, IsPassed;
  /// Lets the mark of the task appear.
  Property<bool> EnableAnim;
  Property<std::string> RewardIcon, RewardAmount;
  Property<glm::vec3> RewardIconScale;
};

/// The end of a level against warships, task by task. It leads to the next level.
class GameOver_NavalBattle : public GameOver_Base {
 public:
  Collection<NavalBattleResultContext> ResultList;

  void OnCreate() override;
  void OnTapBtn2() override;
  void UpdateResultList();
  /// Lets the marks of the tasks appear.
  Routine PlayStar();

 private:
  void ShowTask(int number, bool isPassed, bool isNew);
  bool IsChosen(int next) const;

  Ref<NavalBattleLevelBean> nbLevBean;
  int missionID = 0;
  bool battleSatusIsVictor = false;
};

}  // namespace TarnGUI
