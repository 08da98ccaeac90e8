#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// What the tasks of one kind count, on all days.
class NewbieTaskMajorInfo : public Object {
 public:
  /// Kinds that the client counts by itself; the server counts all others.
  static constexpr int PlayerLevel = 52, MedalPoints = 102, FlightSeconds = 262;

  int majorId = 0;
  int targetType = 0;
  int targetExtra = 0;  // below 1: none
};

/// The task of a kind on one day.
class NewbieTaskCfgDetail : public Object {
 public:
  int combineId = 0;  // the kind's id times 1000, and the day from 1 on
  int targetAmount = 0;
  std::string reward;  // "gold:100"
  int toPage = 0;      // where it can be done
};

/// A box that opens after so many tasks.
class NewbieSumRwdTaskCfgDetail : public Object {
 public:
  int id = 0;
  int targetAmount = 0;
  std::string reward;  // "FJ_310"
  int rewardnum = 0;
};

/// The event of a player's first days: each day brings a task of each kind.
class NewbieCarnivalCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  float Duration = 0;  // in seconds

  /// Days count from 1.
  std::vector<Ref<NewbieTaskCfgDetail>> GetNewbieTaskList(int dayIdx) const;
  const std::vector<Ref<NewbieTaskCfgDetail>>& GetAllNewbieTask() const { return _tasks; }
  const std::vector<Ref<NewbieSumRwdTaskCfgDetail>>& GetNewbieSumList() const { return _boxes; }
  // None when there is no such task, or kind.
  Ref<NewbieTaskCfgDetail> GetNewbieTaskItem(int taskCombineId) const;
  Ref<NewbieTaskMajorInfo> GetNewbieTaskMajorInfo(int majorId) const;

 private:
  std::vector<Ref<NewbieTaskCfgDetail>> _tasks;
  std::vector<Ref<NewbieTaskMajorInfo>> _kinds;
  std::vector<Ref<NewbieSumRwdTaskCfgDetail>> _boxes;
};
