#pragma once
#include "battle/flow/missions/WaveMissionController.h"
#include "config/modes/BossWaveData.h"
#include "config/modes/CareerTask.h"

class UnitActionBase;

/// A mission of the career: the last wave brings the boss.
class BossController : public WaveMissionController {
 public:
  void MissionStart() override;
  void Update() override;

 protected:
  int MaxWave() const override;
  void BeginWave() override;
  std::vector<NPCWaveItem> GetNpcs() const override;
  glm::vec3 NpcPlace(bool second) const override;
  void CreateWave() override;
  void BeforeFinish(GameResult result) override;

 private:
  void CreateBoss() const;
  /// The time or the player's hit points, whichever the mission's second star asks for.
  float Progress() const;

  Ref<BossWaveData> waveData;
  CareerSubtaskType subtaskType = CareerSubtaskType::None;
  Ref<UnitActionBase> planeAction;  // of the player
  float _lastProgress = -1;         // as the HUD shows it
};
