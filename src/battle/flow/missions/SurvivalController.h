#pragma once
#include "battle/flow/missions/WaveMissionController.h"

/// Wave after wave, until the player is shot down or none is left.
class SurvivalController : public WaveMissionController {
 public:
  void MissionStart() override;
  void OnDestroy() override;
  /// Tells a new player how he steers, and that the settings offer another way. Called later, by name.
  void DisplaySelectControlModeHint();

 protected:
  int MaxWave() const override;
  void BeginWave() override;
  std::vector<NPCWaveItem> GetNpcs() const override;
  glm::vec3 NpcPlace(bool second) const override;
  void OnWaveCleared() override;

 private:
  bool isFirstEnterSurvival = false;
};
