#pragma once
#include "config/events/BasicOACfgPeriod.h"

/// A task of an activity: the player does something so many times, or spends so much.
class OARewardTaskCfgItem : public Object {
 public:
  std::string targetType;  // what counts: "VW" are wins in ranked battles
  float targetAmount = 0;
  // Amounts of real money.
  float targetAmount_CNY = 0;
  float targetAmount_USD = 0;
  std::string reward;  // "gold:100,coinF:5"

  /// The amount that counts for this player.
  float GetTargetAmount() const;
  virtual std::string ToString() const;
};

/// A task for battles, of which only some may count.
class OAFightRwdTaskCfgItem : public OARewardTaskCfgItem {
 public:
  std::string limitType;
  std::string limitValue;

  std::string ToString() const override;
};

/// A time with tasks. The servers know a task by its place in the list.
class OARewardTaskPeriod : public Tarn::BasicOACfgPeriod {
 public:
  std::vector<Ref<OARewardTaskCfgItem>> taskList;

  std::string ToString() const;
};
