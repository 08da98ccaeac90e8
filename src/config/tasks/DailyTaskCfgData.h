#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/TextCfgData.h"

class DailyTaskCfgDetail : public Object {
 public:
  int score = 0;         // what the task gives towards the day's boxes
  int taskType = 0;      // what counts for it: `DeedType`
  int targetExtra = 0;   // below 1: whatever the kind
  int targetAmount = 0;  // how much of that it takes
  int level = 0;         // players of this level and above get it
  std::string reward;    // "gold:100,coinF:5"
  int redirect = 0;      // the page where it can be done
  int iconId = 0;
};

/// What players can be asked to do in a day.
class DailyTaskCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "dailyTask"; }

  /// None when there is no such task.
  Ref<DailyTaskCfgDetail> GetDailyTaskCfgDetail(int id) const;
  /// The tasks that a player of this level can get.
  std::vector<int> GetTaskIds(int level) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, Ref<DailyTaskCfgDetail>> _tasks;
};
