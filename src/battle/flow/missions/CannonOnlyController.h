#pragma once
#include "battle/flow/missions/WaveMissionController.h"
#include "config/modes/COWaveData.h"

/// A mission of the career that is fought with cannons. How well the player hits counts.
class CannonOnlyController : public WaveMissionController {
 public:
  void MissionStart() override;
  void AddListener() override;

 protected:
  int MaxWave() const override;
  void BeginWave() override;
  std::vector<NPCWaveItem> GetNpcs() const override;
  glm::vec3 NpcPlace(bool second) const override;

 private:
  void OnFire(int cannonId);
  void OnHit();
  void UpdateHitRate();

  Ref<COWaveData> waveData;
  int fireCannonNum = 0, hitTargetCannonNum = 0;
};
