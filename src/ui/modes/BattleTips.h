#pragma once
#include <cstdint>

#include "profiles/Sortie.h"

/// Tells the player why he can't enter a battle or a group.
class BattleTips {
 public:
  /// Whether the player may begin this battle now. If he only lacks planes, he chooses them, and then `goOn` runs. Any
  /// other reason is shown as a plain note, without the sound of a warning.
  static bool MayBegin(const Sortie& battle, const Action<>& goOn);
  /// Tells what keeps the player from a battle, as `Sortie` says. Gives whether anything does.
  static bool TellLock(ModeLock reason);
  /// The same, but a lack of reputation is explained in a dialog, which also says how to get it back.
  static bool ExplainLock(ModeLock reason);
  /// Asked before pages where the player chooses among online battles. Each of those battles asks again by itself.
  static bool MayMeetOthers();
  /// Tells why the player couldn't join a group: see `GroupResultCode`. Faults that he can't help aren't told.
  static void TellJoinFailure(uint8_t code);
};
