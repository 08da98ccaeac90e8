#pragma once
#include <string>

enum class GameMode;

/// Why the player can't fly something now.
enum class ModeLock {
  None = 0,
  Level = 1,
  Closed = 2,  // today
  Reputation = 3,
  Earlier = 4,   // he has to win something else before
  Finished = 5,  // he has won all of it
  Planes = 6,    // he has yet to choose those that it wants
};

/// Tells which parts of the game are open to the player. The levels stand in the table "miscCfg"; what it does not name
/// is open to all.
class GameFuncMgr {
 public:
  static bool IsEquipmentUnlocked();
  static bool IsWorldChatUnlocked();
  static bool IsTeamUnlocked();
  static bool IsNavalBattleUnlocked();
  static bool IsTaskUnlocked();
  static bool IsGiveUnlocked();
  static bool IsFriendUnlocked();
  static bool IsCareerUnlocked();
  static bool IsLevelRaceUnlocked();
  static bool IsPvp4Unlocked();
  static bool IsActCFBUnlocked();
  static bool IsActBDBUnlocked();
  static bool IsActTSCUnlocked();

  // ---- the levels that this takes
  static int CrtstalLimitLev();
  static int WorldChatLimitLev();
  static int TeamLimitLev();
  static int NavalBattleLimitLev();
  static int TaskLimitLev();
  static int GiveLimitLev();
  static int FriendLimitLev();
  static int CareerLimitLev();
  static int LevelRaceLimitLev();
  static int Pvp4LimitLev();
  static int ActCFBLimitLev();
  static int ActBDBLimitLev();
  static int ActTSCLimitLev();
  /// By the name of one of them: "TeamLimitLev".
  static int LimitLevel(const std::string& key);

  static int GetActLevelLimite(GameMode gameMode);
  /// 1 for what is open to all.
  static int LimitLevel(GameMode gameMode);
  /// Only for modes that groups play. Before the player flies, ask `Sortie`.
  static bool IsGameModeUnlocked(GameMode gameMode, ModeLock& reason);
  /// The reason is that of the last of these modes, whatever the answer; but a lack of reputation counts first.
  static bool HasAnyGroupActModeOpen(ModeLock& reason);
};
