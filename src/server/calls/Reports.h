#pragma once
#include <string>

#include "engine/type/Value.h"

/// What the game server has to hear of the player, whatever happens to the line or to the program: it is kept on this
/// device until there is an answer, and the server counts none twice.
class Reports {
 public:
  /// Keeps a report, which goes out with the next `Send`. If `asks`, the player is told when that fails, and may try
  /// again; once he doesn't want to, he hears no more of it.
  static void Keep(const std::string& method, const List& values, bool asks = false);
  /// Sends all reports that are kept, in their order. To be called after a battle, whenever the player comes to his
  /// hangar, and as soon as the server answers again.
  static void Send();
  static bool UnderWay();
};
