#pragma once
#include <map>
#include <string>

#include "core/Singleton.h"

enum class GameMode;

/// A player's stars in the career missions.
class CareerRecords {
 public:
  static constexpr int MAX_CAREER_STAGE = 4;

  /// All that is known of a mode: {"3": 2} is two stars in its mission 3.
  void LoadRecord(GameMode mode, const std::string& json);

  int GetStarNum(GameMode mode, int missionID) const;
  /// Fewer stars than before change nothing.
  void RecordStarNum(GameMode mode, int missionID, int stars);
  int GetTotalStar() const;
  /// Won battles against bosses.
  int GetCompleteBossCnt() const;

  // ---- stages, from 1 on
  bool IsStageOpen(int stage) const;
  /// The last one that is open, or else the first.
  int GetCurrentStage() const;
  /// The last one up to which every mission has a star; 0 when there is none.
  int GetPerfectCareerStage() const;

 protected:
  std::map<GameMode, std::map<int, int>> _stars;  // by mission
};

/// The player's own stars, as the game server knows them.
class CareerRecordMgr : public CareerRecords, public Singleton<CareerRecordMgr> {
 public:
  static void Reset();
  /// The stage where the player has last begun a mission; 0: none.
  int LastMissionId = 0;
};

/// Further stars, which no server fills.
class PlayerCareerRecordMgr : public CareerRecords, public Singleton<PlayerCareerRecordMgr> {
 public:
  /// The missions of a mode that have stars: {"3":2,"5":1}.
  std::string ParseRecorToJson(GameMode mode) const;
};
