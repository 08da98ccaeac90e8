/*
 * Holds what a part of a naval level pays: experience per kind of battery and a list of task
 * rewards, the first of which is the major one.
 */
#pragma once
#include <string>
#include <vector>

#include "engine/type/Object.h"

// The reward file uses these names as keys, so renaming one makes its entries be skipped.
enum class NavalBattleTaskRewardType {
  exp = 0,
  gold = 1,
  powerFragment = 2,
  powerShard = 3,
  powerCrystal = 4,
  none = 5,
};
struct NavalBattleTaskReward {
  NavalBattleTaskRewardType rewardType = NavalBattleTaskRewardType::none;
  int rewardAmount = 0;

  std::string ToString() const;
};

/// What a part of a naval level gives.
class NavalBattleRewardBean : public Object {
 public:
  // For each battery that is destroyed.
  int cannonBatteryExp = 0;
  int missileBatteryExp = 0;
  std::vector<NavalBattleTaskReward> taskRewardList;
  // An empty list gives type none with amount 0.
  NavalBattleTaskReward GetMajorReward() const {
    return taskRewardList.empty() ? NavalBattleTaskReward() : taskRewardList.front();
  }
  std::string ToString() const;
};
