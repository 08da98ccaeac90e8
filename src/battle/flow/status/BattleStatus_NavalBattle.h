#pragma once
#include "battle/flow/status/BattleStatus_Offline.h"

/// A level against warships.
class BattleStatus_NavalBattle : public BattleStatus_Offline {
 public:
  int taskMask = 0;  // a bit for each task that was completed; the lowest one is task 1
  int mLev = 0;      // the mission's level
  // For each battery that the player destroyed: during which task.
  std::vector<int> cbAtTask;  // cannons
  std::vector<int> mbAtTask;  // missiles

  int GetKillNpcCount() const override;
  Dictionary ExportStatus() const override;
};
