#pragma once

enum class GameMode;

/// What kind of mode a mode is.
class GameModeHelper {
 public:
  static bool IsOnlineMode(GameMode gameMode);
  static bool IsBaseDefenseBattle(GameMode gameMode);
  static bool IsCareerMode(GameMode gameMode);
  /// The races of the week.
  static bool IsRaceMode(GameMode gameMode);
  static bool CannonOnlyMode(GameMode gameMode);
  /// Whether teams fight each other.
  static bool IsPVPMode(GameMode gameMode);
  /// Whether it is one of the event modes, like the battle for flags.
  static bool IsActMode(GameMode gameMode);
  /// Whether nothing can be won.
  static bool IsFreeMode(GameMode gameMode);
  static bool IsPracticeMode(GameMode gameMode);
  /// Whether each plane fights for itself.
  static bool IsNullCampMode(GameMode gameMode);
  static bool IsCampMode(GameMode gameMode);
  static bool IsTimeLimitMode(GameMode gameMode);
  /// Whether pages show how many lives a pilot has left.
  static bool IsMultiLife(GameMode gameMode);

  // ---- what players may do
  static bool ModeCanTeam(GameMode gameMode);
  static bool ModeCanWatching(GameMode gameMode);
  static bool CanExitMode(GameMode gameMode);
  /// Whether planes have missiles against targets on the ground.
  static bool MissileGrEnableMode(GameMode gameMode);
  static bool DisplayColorSmokeMode(GameMode gameMode);

  // In seconds, where the design tables say nothing; 0 offline.
  static int GetGameTime(GameMode gameMode);
  static int GetGameOverTime(GameMode gameMode);

  // ---- how many
  static int GetPlayerCount(GameMode gameMode);
  static int GetGroupMaxPlayerCount(GameMode gameMode);
  static int GetGroupQueryLimit(GameMode gameMode);
  static int GetMaxScore(GameMode gameMode);
};
