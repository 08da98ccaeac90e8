#pragma once
#include "battle/flow/status/BattleStatus_Offline.h"

/// A mission of the career. Each mode writes the figure that its stars ask for.
class BattleStatus_Career : public BattleStatus_Offline {
 public:
  float hpRemainRate = 0;   // against a boss: what the player has left, 0 to 1
  float cannonHitRate = 0;  // with cannons only, 0 to 1
  int rank = 0;             // in a scuffle; 99 after a surrender

  Dictionary ExportStatus() const override;
};
