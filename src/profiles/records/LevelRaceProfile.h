#pragma once
#include <map>

#include "config/races/LevelRaceType.h"
#include "engine/type/Object.h"
#include "server/player/JsonProfile.h"

class LevelRaceDateLimitCfgData;

/// How far the player has come in the level race, and when it is open. Levels are counted from 1 in each class.
class LevelRaceProfile : public Object, public IJsonProfile {
 public:
  static constexpr const char* ReplyKey = "TaskLevelRace";

  /// Also reads a text again that says nothing new: a race that was won here counts only when the server says so.
  void LoadProfile(const std::string& jsonContent) override;

  /// The last level that he has passed; 0 before the first one.
  int GetCurLevel(LevelRaceType raceType) const;
  void SetCurLevel(LevelRaceType raceType, int level);
  void CompletedLevelRace(LevelRaceType raceType);
  /// The level to fly next; again the last one when all are passed.
  int GetNextLevel(LevelRaceType raceType) const;
  bool IsFullPassed(LevelRaceType raceType) const;
  /// This class can't be flown yet.
  bool IsComingSoon(LevelRaceType raceType) const;
  /// Of all classes together, 0 to 1.
  float CalcProgress() const;

  /// Whether the race is open. `restTime` gets the seconds until that changes.
  bool CalcOpenTimeOffset(int& restTime) const;

 protected:
  virtual int GetMaxLevel(LevelRaceType raceType) const;
  virtual bool IsOpen(LevelRaceType raceType) const;
  /// Seconds since the week began, from and to.
  virtual std::pair<int, int> OpenTime(const LevelRaceDateLimitCfgData& limits) const;

 private:
  std::map<LevelRaceType, int> _levels;
};
