#pragma once
#include <map>

#include "server/player/JsonProfile.h"

enum class DailyTaskState {
  ToBeDone = 0,
  WaitReceive = 1,  // done: the reward waits
  Timing = 2,       // the reward was taken; the slot gets its next task tomorrow
  None = 3,
};

/// One of the tasks that the player has today.
class DailyTaskRecordDetail : public Object {
 public:
  int id = 0;
  int current = 0;         // how far the player is with it
  double receiveTime = 0;  // when he took the reward, in seconds since 1970
  int targetAmount = 0;
  int score = 0;

  DailyTaskState GetTaskState() const;
};

/// The player's tasks of today, in slots that count from 1. The rare one is in the last.
class DailyTaskProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "DailyTask";
  static constexpr int Slots = 10;

  /// None for an empty slot.
  Ref<DailyTaskRecordDetail> GetDailyTaskRecordDetail(int slotId) const;
  /// In seconds; 0 or less when the next day's tasks are due.
  double TimeToNextRefresh() const;
  /// Takes the reward of a task that is done.
  void ReceiveDailyTaskReward(int slotId, int taskId);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  std::map<int, Ref<DailyTaskRecordDetail>> _slots;
  double _lastRefresh = 0;  // in server time
};
