#pragma once
#include <map>
#include <string>

#include "config/modes/GameMode.h"
#include "core/Singleton.h"

/// The player's stars in the career missions.
class CareerRecordMgr : public Singleton<CareerRecordMgr> {
 public:
  static constexpr int MAX_CAREER_STAGE = 4;

  static void Reset();
  /// All that is known of a mode: {"3": 2} is two stars in its mission 3.
  void LoadRecord(GameMode mode, const std::string& json);

  int GetStarNum(GameMode mode, int missionID) const;
  int GetTotalStar() const;
  /// Won battles against bosses.
  int GetCompleteBossCnt() const;

  // ---- stages, from 1 on
  bool IsStageOpen(int stage) const;
  /// The last one that is open, or else the first.
  int GetCurrentStage() const;
  /// The last one up to which every mission has a star; 0 when there is none.
  int GetPerfectCareerStage() const;
  /// The stage where the player has last begun a mission; 0: none.
  int LastMissionId = 0;

 private:
  std::map<GameMode, std::map<int, int>> _stars;  // by mission
};
