#pragma once
#include <map>

/// Collects what the player has flown in a battle, for his tasks on flying.
class FightCtrlTaskReportor {
 public:
  static void Reset();
  static void AddRecord(int taskId, int addAmount);
  static void OverrideRecordIfGreater(int taskId, int amount);
  /// Tells the game server what has been collected, if anything, and begins anew.
  static void Report();

 private:
  static std::map<int, int> taskRecord;  // by task id: a count, or seconds
};
