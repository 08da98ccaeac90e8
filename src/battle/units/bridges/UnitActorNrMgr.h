#pragma once

/// Numbers for those seats of a room that no player has taken.
class UnitActorNrMgr {
 public:
  static constexpr int OfflineLocalPlayerActorNr = 1;
  static constexpr int NullActorNr = -1;
  static constexpr int MinActorNr = 500;
  static constexpr int MaxViewIds = 10000;

  static int GetActorNr();
  static bool IsVirtual(int actorNr);
  static void Reset();

 private:
  static int _lastUsedActorNr;
};
