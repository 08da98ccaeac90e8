#pragma once
#include <string>

#include "battle/flow/GameMode.h"
#include "core/Singleton.h"

/// The player's stars in the career missions.
class CareerRecordMgr : public Singleton<CareerRecordMgr> {
 public:
  static void Reset();
  void LoadRecord(GameMode mode, const std::string& json);
  int GetTotalStar() const;
};
