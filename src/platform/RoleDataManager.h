#pragma once

/// Tells the store about the player, at each new level.
class RoleDataManager {
 public:
  static void SubmitUserData();

 private:
  static int _level;  // the last one that was told
};
