#pragma once
#include "engine/script/ScriptRights.h"

/// What the scripts of servers see. All others, of the content and of developers, see everything.
struct GivenRights {
  /// They change the game: its values, its pages, its methods. Whatever they ask the game server for in the player's
  /// name, it could do without them.
  static const ScriptRights GameServer;
  /// What they return goes back to strangers.
  static const ScriptRights Room;
};
