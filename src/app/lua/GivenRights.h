#pragma once
#include "engine/script/ScriptRights.h"

/// The rights of all scripts that the game runs. Those that a developer starts or types may do everything.
struct GivenRights {
  /// They came with the game or an update.
  static const ScriptRights Content;
  /// They change the running game: its values, its pages, its methods. A new start is rid of that.
  static const ScriptRights GameServer;
  /// What they return goes back to strangers.
  static const ScriptRights Room;
};
