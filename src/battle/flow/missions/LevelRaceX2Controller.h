#pragma once
#include <map>

#include "battle/flow/missions/TimedMissionController.h"
#include "config/races/LevelRaceX2Data.h"

/// A level of the week's race for score: some enemies carry score, and have more hit points for it. Whoever is shot
/// down is replaced.
class LevelRaceX2Controller : public TimedMissionController {
 public:
  void MissionStart() override;
  void OnUnitDestroy(const Ref<UnitManager>& unit) override;

  // ---- called later, by name
  void CreateNPC();
  void WarnNewEnemyAppears();

 protected:
  void ShowTime(float time) override;
  void BeforeFinish(GameResult result) override;

 private:
  /// The score that the next enemy carries; mostly 0.
  int DrawScore();

  Ref<LevelRaceX2LevelData> raceData;
  int existNPCNum = 0;
  std::map<int, int> aiBindScore;  // by hash code
  double lastOccurScoreTime = 0;   // in game time
};
