#pragma once
#include <string>

#include "engine/object/Promise.h"

/// The connection to the servers of online battles.
class RealtimeClient {
 public:
  static void Disconnect();
  /// Back into a battle that is still going on. Gives whether that worked.
  static Future<bool> ConnectToRealtimeAndRejoinRoomAsync(const std::string& serverAddress, int port,
                                                          const std::string& roomName, bool rejoinOnly);
  /// What the others in the room can read of the player.
  static void SetCustomProperty(const std::string& name, const Value& value);
};
