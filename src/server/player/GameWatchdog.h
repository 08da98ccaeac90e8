#pragma once

/// Keeps events until the part of the game is there that can deal with them.
class GameWatchdog {
 public:
  // ---- the player has reached a level: shown after the battle
  static void PutEvent_PlayerUpgrade(int level);
  static void SeekEvent_PlayerUpgrade();

  // ---- the server has news of the player: asked for in the hangar
  static void PutEvent_RequestUpdateUserProfile();
  /// Whether there was any news.
  static bool SeekEvent_RequestUpdateUserProfile();

  /// Looks for achievements after so many seconds of game time. A later call takes the place of one that still waits.
  static void RefreshAchievementDelay(float delay);
  /// Once a frame.
  static void Update();
};
