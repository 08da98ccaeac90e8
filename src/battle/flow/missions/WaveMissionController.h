#pragma once
#include <vector>

#include "battle/flow/missions/OfflineMissionController.h"
#include "config/modes/NPCWaveItem.h"

/// The base of modes whose enemies come in waves: the next one follows when nobody is left of the last. The player has
/// one life.
class WaveMissionController : public OfflineMissionController {
 public:
  void MissionStart() override;
  void OnUnitDestroy(const Ref<UnitManager>& unit) override;
  void MissionFailed() override;
  void ExitGame();
  /// In seconds, from the end of a wave to the beginning of the next.
  static float TimeBetweenWaves();

  // ---- called later, by name
  void NextWave();
  void CreateAI();

 protected:
  int currentWave = 0;  // from 1; 0 before the first one

  virtual int MaxWave() const = 0;
  /// Tells the player of the present wave, and has its planes come.
  virtual void BeginWave() = 0;
  /// The planes of the present wave.
  virtual std::vector<NPCWaveItem> GetNpcs() const = 0;
  virtual glm::vec3 NpcPlace(bool second) const = 0;
  virtual void CreateWave();
  virtual void OnWaveCleared();
  void AnnounceNextWave();

 private:
  void CheckWaveCleared();
};
