#pragma once

enum class GameMode;

/// What makes a mode, by the names of classes and templates. The mode goes without those whose name is empty.
struct BattleMode {
  GameMode Mode;
  const char* Controller;  // leads through the battle
  const char* Record;      // what is noted of a battle without a server
  const char* TopPanel;    // its numbers on the HUD
  const char* Scoreboard;  // during the battle
  const char* ResultPage;  // after the battle
  const char* Music;       // "InGameMusic" and this

  static const BattleMode& Of(GameMode mode);
};
