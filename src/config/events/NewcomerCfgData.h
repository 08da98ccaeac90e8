#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"
#include "config/events/OARewardTaskPeriod.h"

enum class CurrencySymbol;

// Two events of a player's first days. The others are `MedalOfHonorCfgData` and `NewbieCarnivalCfgData`.

/// A task of the team carnival: victories in a group on one day.
class TeamCarnivalTaskCfgDetail : public Object {
 public:
  int id = 0;
  // What counts: see `DeedType`.
  int targetType = 0;
  int targetExtra = 0;
  int targetAmount = 0;
  std::string reward;  // "gold:200"
};
class TeamCarnivalCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  float Duration = 0;  // in seconds
  const std::vector<Ref<TeamCarnivalTaskCfgDetail>>& GetTaskList() const { return taskList; }
  /// None when there is no such task.
  Ref<TeamCarnivalTaskCfgDetail> GetTaskDetail(int taskId) const;
  int GetTaskCount() const { return static_cast<int>(taskList.size()); }

 private:
  std::vector<Ref<TeamCarnivalTaskCfgDetail>> taskList;
};

/// The growth fund: a player who pays enough real money in his first days gets a reward at each of some levels. The
/// servers know a reward by its place in the list.
class GrowFundCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  float Duration = 0;  // in seconds
  /// What has to be paid, in the player's currency.
  float GetTargetAmount() const;
  float GetTargetAmount(CurrencySymbol currency) const;
  const std::vector<Ref<OARewardTaskCfgItem>>& GetTaskList() const { return taskList; }
  /// None when there is no such task.
  Ref<OARewardTaskCfgItem> GetTask(int taskIdx) const;
  /// Whether the player can take a reward.
  bool IsHaveCanReceive() const;

 private:
  float target_CNY = 0, target_USD = 0;
  std::vector<Ref<OARewardTaskCfgItem>> taskList;
};
