#pragma once
#include "engine/script/ScriptRights.h"

/// What the scripts of servers see. All others, of the content and of developers, see everything.
struct GivenRights {
  /// Scripts of the game server change the game: its values, its pages, its methods. Whatever they could ask the game
  /// server for in the player's name, it could do without them.
  static const ScriptRights GameServer;
  /// Scripts of a room only look: what they return goes back to strangers.
  static const ScriptRights Room;
};
