#pragma once
#include "battle/flow/missions/TimedMissionController.h"
#include "config/races/LevelRaceData.h"

/// A level of the week's race: a list of enemies, some of them at a time, and three planes of the player that take over
/// from each other.
class LevelRaceController : public TimedMissionController {
 public:
  static constexpr int MaxPlaneCount = 3;
  int canUsePlaneCount = MaxPlaneCount;  // including the one that flies

  void MissionStart() override;
  void OnUnitDestroy(const Ref<UnitManager>& unit) override;
  void MissionFailed() override;
  void Defeated();

  // ---- called later, by name
  void CreateNPC();
  void CreatePlayerPlane();

 protected:
  void ShowTime(float time) override;
  void WarnOfEnd(float lastTime, float time) override;
  void BeforeFinish(GameResult result) override;

 private:
  Ref<LevelRaceData> raceData;
  int createdNPCNum = 0;
  int existNPCNum = 0;
};
