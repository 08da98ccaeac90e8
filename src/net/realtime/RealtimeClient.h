#pragma once
#include <string>
#include <vector>

#include "engine/net/RoomClient.h"
#include "engine/object/Promise.h"
#include "net/realtime/group/GroupResult.h"

/// The connection to the servers of online battles, and what stands in for them offline. Whoever asks for something
/// gets its result later: also when the connection ends before, or when nobody answers.
class RealtimeClient {
 public:
  /// The game's one connection.
  static Ref<RoomClient> Rooms();
  static void Disconnect();
  /// The id by which groups and rooms know a player; by default this client's own. Only the game server hears the id
  /// that logs him in.
  static std::string UserId(int player);
  static std::string UserId();
  /// Takes the ticket that lets the player in from a reply of the game server.
  static void TakeTicket(const Dictionary& reply);

  // ---- groups
  static Future<GroupResult> CreatGroupAsync(const std::string& groupId, uint8_t maxPlayerCount,
                                             const DictionaryRef& groupProperties,
                                             const DictionaryRef& playerProperties);
  static Future<GroupResult> JoinGroupAsync(const std::string& groupId, const DictionaryRef& playerProperties);
  static Future<bool> LeaveGroupAsync();
  static Future<bool> ChangeOpinionAsync(bool agree);
  static Future<GroupResult> StartMatchAsync();
  static Future<bool> CancelMatchAsync();
  /// Succeeds once a member has left, whoever that is.
  static Future<bool> RemovePlayerAsync(const std::string& userId);

  // ---- rooms
  static Future<bool> CreatRoomAsync(const std::optional<std::string>& roomName, const RoomOptions& options);
  static Future<bool> JoinRandomRoomAsync(const std::string& filter);
  static Future<bool> JoinRoomAsync(const std::string& roomName);
  /// `rejoinOnly`: into a place that was kept.
  static Future<bool> RejoinRoomAsync(const std::string& roomName, bool rejoinOnly);

  // ---- the same, after connecting to a certain server if need be. That leaves other servers, and rooms, in which the
  // player keeps his place.
  static Future<bool> ConnectToRealtimeAsync(const std::string& serverAddress, int port);
  static Future<GroupResult> ConnectToRealtimeAndCreateGroupAsync(const std::string& serverAddress, int port,
                                                                  const std::string& groupId, uint8_t maxPlayerCount,
                                                                  const DictionaryRef& groupProperties,
                                                                  const DictionaryRef& playerProperties);
  static Future<GroupResult> ConnectToRealtimeAndCreateGroupAndStartMatchAsync(const std::string& serverAddress,
                                                                               int port, const std::string& groupId,
                                                                               uint8_t maxPlayerCount,
                                                                               const DictionaryRef& groupProperties,
                                                                               const DictionaryRef& playerProperties);
  static Future<GroupResult> ConnectToRealtimeAndJoinGroupAsync(const std::string& serverAddress, int port,
                                                                const std::string& groupId,
                                                                const DictionaryRef& playerProperties);
  /// Succeeds at once when the player is in that room already. Without a name, any room that the server has named will
  /// do.
  static Future<bool> ConnectToRealtimeAndCreateRoomAsync(const std::string& serverAddress, int port,
                                                          const std::optional<std::string>& roomName,
                                                          const RoomOptions& options);
  /// Tries up to three filters, one after the other.
  static Future<bool> ConnectToRealtimeAndJoinRandomOrCreateRoomAsync(const std::string& serverAddress, int port,
                                                                      const std::vector<std::string>& filters,
                                                                      const std::optional<std::string>& roomName,
                                                                      const RoomOptions& options);
  /// Back into a battle that is still going on.
  static Future<bool> ConnectToRealtimeAndRejoinRoomAsync(const std::string& serverAddress, int port,
                                                          const std::string& roomName, bool rejoinOnly);
  static Future<bool> ConnectToRealtimeAndJoinRoomAsync(const std::string& serverAddress, int port,
                                                        const std::string& roomName);

  // ---- battles
  /// To the server and to the others in the room; offline to what stands in for them.
  static void RaiseEvent(uint8_t eventCode, const Value& content, bool reliable = true);
  /// In milliseconds. It wraps: compare by difference.
  static int ServerTimestamp();
  /// This client decides for all units that no player flies.
  static bool IsMasterClient();
  /// What the others in the room can read of the player.
  static void SetCustomProperty(const std::string& name, const Value& value);
};
