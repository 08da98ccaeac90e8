#pragma once
#include "battle/flow/status/BattleStatus_Offline.h"

class BattleStatus_Survival : public BattleStatus_Offline {
 public:
  int wave = 0;  // how many were cleared

  Dictionary ExportStatus() const override;
};
