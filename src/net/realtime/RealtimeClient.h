#pragma once
#include <string>

#include "engine/net/RoomClient.h"
#include "engine/object/Promise.h"

/// The connection to the servers of online battles, and what stands in for them offline.
class RealtimeClient {
 public:
  /// The game's own.
  static Ref<RoomClient> Rooms();
  static void Disconnect();
  /// Back into a battle that is still going on. Gives whether that worked.
  static Future<bool> ConnectToRealtimeAndRejoinRoomAsync(const std::string& serverAddress, int port,
                                                          const std::string& roomName, bool rejoinOnly);
  /// To the server and to the others in the room; offline to what stands in for them.
  static void RaiseEvent(uint8_t eventCode, const Value& content, bool reliable = true);
  /// In milliseconds. It wraps: compare by difference.
  static int ServerTimestamp();
  /// This client decides for all units that no player flies.
  static bool IsMasterClient();
  /// What the others in the room can read of the player.
  static void SetCustomProperty(const std::string& name, const Value& value);
};
