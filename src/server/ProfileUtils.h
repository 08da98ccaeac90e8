#pragma once

enum class PlaneUnlockType;

/// The money that the player pays with.
enum class CurrencySymbol { CNY = 0, USD = 1 };

class ProfileUtils {
 public:
  /// Whether the player has what it takes to unlock a plane.
  static bool CheckPlaneUnlocked(PlaneUnlockType unlockType, int unlockArg);
  static CurrencySymbol GetCurrencySymbol();
};
