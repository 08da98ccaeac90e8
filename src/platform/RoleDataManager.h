#pragma once

/// Tells the store's platform about the player.
class RoleDataManager {
 public:
  static void SubmitUserData();
};
