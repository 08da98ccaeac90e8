#pragma once
#include <map>

#include "battle/flow/missions/TimedMissionController.h"
#include "config/races/LevelRaceX2Data.h"

/// A level of the week's race for score: some of the enemies carry it, and bear more for it. There are always as many
/// of them.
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
  /// Of the next enemy; mostly 0.
  int DrawScore();

  Ref<LevelRaceX2LevelData> raceData;
  int existNPCNum = 0;
  std::map<int, int> aiBindScore;  // by hash code
  double lastOccurScoreTime = 0;   // in game time
};
