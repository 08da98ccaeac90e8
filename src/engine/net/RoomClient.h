#pragma once
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "engine/object/SceneObject.h"
#include "engine/type/Func.h"

enum class RoomState {
  Unseen = 0,
  Created = 1,
  Connecting = 2,
  OnMaster = 3,
  Entering = 4,
  InRoom = 5,
  Leaving = 6,
  Disconnected = 15,
};

/// Somebody in a room. Who drops out keeps his number for a while.
class RoomPlayer : public Object {
 public:
  int ActorNr = 0;
  std::string UserId, NickName;
  bool IsInactive = false;
  DictionaryRef Properties;
};

struct RoomOptions {
  bool Visible = true;
  int MostPlayers = 0;  // 0: no limit
  /// How many milliseconds an empty room lasts, and the place of a player who has dropped out; -1 for ever.
  int EmptyRoomTime = 0, PlayerTime = 0;
  std::string Plugin;  // what the server runs in the room
  DictionaryRef Properties;
};

class Room : public Object {
 public:
  std::string Name;
  DictionaryRef Properties;
  std::map<int, Ref<RoomPlayer>> Players;  // by actor number
  Ref<RoomPlayer> Master;                  // decides for all that no player flies

  Ref<RoomPlayer> Find(int actorNr) const;
};

/// The way into rooms, where several players hear the same events. There is one connection for groups and rooms.
/// Requests answer whether they were sent; what becomes of them is told by the notices, in the frame's step for
/// replies. Offline there is a room of one's own, which needs no server.
class RoomClient : public Object {
 public:
  RoomClient();
  ~RoomClient() override;

  // ---- the connection
  bool Connect(std::string host, int port);
  void Disconnect();
  bool Connected() const;
  /// There is no connection, and none under way.
  bool Idle() const;
  RoomState State() const;
  /// "host:port", as given to `Connect`.
  std::optional<std::string> MasterAddress() const;
  /// In milliseconds. The server's time wraps: compare by difference.
  int ServerTime() const;
  void FetchServerTime();
  int Ping() const;

  // ---- rooms
  bool CreateRoom(std::optional<std::string> name, RoomOptions options);
  bool JoinRoom(std::string name);
  bool JoinOrCreateRoom(std::string name, RoomOptions options);
  bool JoinRandomRoom(std::string filter);
  bool RejoinRoom(std::string name, bool onlyReturning);
  bool ReconnectAndRejoin();
  bool LeaveRoom(bool keepPlace = false);
  Ref<Room> Current;  // none outside
  Ref<RoomPlayer> Local;
  bool IsMaster() const;
  void SetMaster(const Ref<RoomPlayer>& player);

  // ---- events
  /// To all others in the room. They get the content under `kContentKey`.
  bool Raise(uint8_t code, Value content, bool reliable = true);
  /// As if the server had sent it, at once. False when nobody listens.
  bool DeliverLocally(uint8_t code, Value parameters);
  /// What the owner writes is read by the same view of the others. It has the methods `WriteState(Stream&)` and
  /// `ReadState(Stream&, sentAt, senderPing)`.
  void AddView(int id, Component& owner);
  static constexpr uint8_t kContentKey = 245;

  DictionaryRef Authentication;   // texts, in order
  DictionaryRef LocalProperties;  // what others can read of the player; also before he enters a room
  bool Offline = false;
  bool Paused = false;  // nothing is delivered, and nothing is lost
  bool Checksums = true;
  int PacketsPerSecond = 30, StatesPerSecond = 10;

  /// Asked before anybody hears of an event: code, parameters, sender's actor number (0 is the server).
  std::function<bool(uint8_t, const Value&, int)> Accepts;
  Event<uint8_t, const Value&, int> Received;

  // ---- notices
  Event<> OnConnected, OnConnectedToMaster, OnDisconnected;
  Event<std::string> OnConnectFailed, OnConnectionLost, OnAuthenticationFailed;  // with the cause
  Event<> OnFull;  // as many players as the service allows
  Event<> OnJoinedLobby, OnLeftLobby, OnRoomListUpdated;
  Event<> OnCreatedRoom, OnJoinedRoom, OnLeftRoom;
  Event<int, std::string> OnCreateFailed, OnJoinFailed, OnRandomJoinFailed;  // with code and message
  Event<Ref<RoomPlayer>> OnPlayerJoined, OnPlayerLeft, OnMasterChanged;
  Event<DictionaryRef> OnRoomProperties;  // those that have changed
  Event<Ref<RoomPlayer>, DictionaryRef> OnPlayerProperties;

 private:
  struct Notice {
    int Frame;  // the first one in which it may run
    std::function<void()> Run;
  };
  static void DeliverAll();
  void Deliver();
  void Tell(std::function<void()> notice, int frames = 1);
  void EndRoom();

  RoomState _state = RoomState::Created;
  std::deque<Notice> _notices;
  int _request = 0;  // a newer one makes an older one void
};
