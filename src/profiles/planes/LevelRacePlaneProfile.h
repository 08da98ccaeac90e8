#pragma once
#include <map>

#include "config/races/LevelRaceType.h"
#include "engine/type/Object.h"
#include "profiles/planes/PlaneLineUp.h"

enum class GameMode;

/// The planes that the player takes to the level races, by their classes. This device remembers them.
class LevelRacePlaneProfile : public Object {
 public:
  /// Planes that the player has lost since stay away, and are forgotten with the next change.
  void LoadProfile();

  std::vector<int>& GetPlaneList(LevelRaceType raceType);
  /// Leaves out what the player no longer owns.
  static void VerifyPlaneList(std::vector<int>& planes);
  int GetChoosePlane(LevelRaceType raceType, int slot) const;
  int GetChoosePlaneSlotIdx(LevelRaceType raceType, int planeId) const;
  bool IsChoosedPlane(LevelRaceType raceType, int planeId) const;
  bool CanChoosePlane(LevelRaceType raceType, int planeId) const;
  /// Whether there are as many as a race takes.
  bool IsPlaneMatch(GameMode mode, LevelRaceType raceType);

  void ChoosePlane(int planeId, LevelRaceType raceType, int slot);
  /// A slot beyond the end stands for the last one.
  void RemovePlane(LevelRaceType raceType, int slot);

 private:
  void Save() const;

  std::map<LevelRaceType, PlaneLineUp> _lineUps;
};
