#pragma once

enum class GameMode;

/// What each mode shows in a way of its own, by the names of the templates. An empty one is not there.
struct ModeTemplates {
  GameMode Mode;
  const char* TopPanel;    // of the battle's page
  const char* Scoreboard;  // during the battle
  const char* ResultPage;  // behind it

  static const ModeTemplates& Of(GameMode mode);
};
