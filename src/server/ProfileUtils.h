#pragma once

enum class PlaneUnlockType;

class ProfileUtils {
 public:
  /// Whether the player has what it takes to unlock a plane.
  static bool CheckPlaneUnlocked(PlaneUnlockType unlockType, int unlockArg);
};
