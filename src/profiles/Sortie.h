#pragma once
#include "config/races/LevelRaceType.h"
#include "server/player/GameFuncMgr.h"

enum class GameMode;

/// What decides whether a pilot may fly a mode at all. His own client and the services ask the same of him.
struct Standing {
  int Level = 1;
  int Weekday = 0;          // today, where he is; 0 is Sunday
  bool MeetsOthers = true;  // his reputation allows it

  ModeLock LockOf(GameMode mode) const;
};

/// A battle that the player wants to fly. Every way into one asks here, and nowhere else, whether he may now.
struct Sortie {
  GameMode Mode{};
  int Mission = 0;                             // of the career, or at sea; 0 is any
  LevelRaceType Race = LevelRaceType::Length;  // the class that races; this is any

  /// What keeps the player from this battle, whichever planes he chooses.
  ModeLock Lock() const;
  /// What keeps him from beginning it now, with the planes that he has chosen.
  ModeLock Obstacle() const;
  /// Whether level and day allow it.
  bool IsOpen() const;
};
