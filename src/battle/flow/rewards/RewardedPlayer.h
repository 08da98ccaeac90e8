#pragma once
#include <functional>

enum class GameMode;

/// What a reward depends on besides the battle: the player before it. The client reads it from his profile, the game
/// server from its own record.
struct RewardedPlayer {
  int Level = 1;
  bool IsVip = false;
  int GoldToday = 0;          // that battles have given
  int CrystalValueToday = 0;  // the value of the power crystals that they have given
  int RandomSeed = 0;         // of the next draw
  int SurvivalMaxWave = 0;    // the last one that he has ever cleared

  std::function<int(GameMode mode, int missionID)> Stars;
  std::function<int(int missionID, int level)> NavalTasks;  // as a mask
  /// How his medal changes by a duel of teams. `win` is 1, 0 or -1.
  std::function<int(int win, float medal, float opponents)> MedalChange;
};
