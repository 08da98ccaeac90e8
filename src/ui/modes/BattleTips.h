#pragma once
#include <cstdint>

#include "profiles/Sortie.h"

/// Why the player can't have that, as a tip.
class BattleTips {
 public:
  /// Whether he may begin this battle now. Who only lacks planes chooses them, and then `goOn` follows. Anything else
  /// is a mere note, without a warning's sound.
  static bool MayBegin(const Sortie& battle, const Action<>& goOn);
  /// What keeps him from a battle, as `Sortie` says. Gives whether anything does.
  static bool TellLock(ModeLock reason);
  /// The same. A lack of reputation is explained in a dialog, also how it ends.
  static bool ExplainLock(ModeLock reason);
  /// On the way to pages where he chooses among battles against others. Each of them asks again by itself.
  static bool MayMeetOthers();
  /// Of a group that he wanted to join: see `GroupResultCode`. What he can't help is not told.
  static void TellJoinFailure(uint8_t code);
};
