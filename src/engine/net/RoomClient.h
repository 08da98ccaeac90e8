#pragma once
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "engine/net/PacketLink.h"
#include "engine/net/PacketSeal.h"
#include "engine/net/RoomCodec.h"
#include "engine/net/RoomPacket.h"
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

/// A player in a room. Players who drop out keep their number for a while.
class RoomPlayer : public Object {
 public:
  int ActorNr = 0;
  std::string NickName;
  bool IsInactive = false;
  DictionaryRef Properties;
};

struct RoomOptions {
  bool Visible = true;
  int MostPlayers = 0;  // 0: no limit
  /// How many milliseconds an empty room lasts, and the place of a player who has dropped out; -1 for ever.
  int EmptyRoomTime = 0, PlayerTime = 0;
  DictionaryRef Properties;
  std::string Plugin;  // what runs the room at the server; empty for a plain one
};

class Room : public Object {
 public:
  std::string Name;
  DictionaryRef Properties;
  std::map<int, Ref<RoomPlayer>> Players;  // by actor number
  Ref<RoomPlayer> Master;                  // decides for all units that no player flies

  Ref<RoomPlayer> Find(int actorNr) const;
};

/// The way into rooms, where several players hear the same events. There is one connection for groups and rooms, which
/// a thread of its own keeps alive while the game is busy. Requests answer whether they were sent; what becomes of them
/// is told by the notices, in the frame's step for replies. With `Offline` the player has a room alone, which needs no
/// server.
class RoomClient : public Object {
 public:
  RoomClient();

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
  /// The server's time by which states are sent and shown. It moves on as evenly as the picture, or what others fly
  /// would leap with every long frame, and follows `ServerTime`.
  int StateTime() const;
  /// How long an answer of the server takes, in milliseconds.
  int Ping() const;

  // ---- rooms
  bool CreateRoom(std::optional<std::string> name, RoomOptions options);
  bool JoinRoom(std::string name);
  bool JoinOrCreateRoom(std::string name, RoomOptions options);
  /// A room whose properties fit the filter: "C0 = 1 AND (C1 = 100 OR C1 = 9)". Without a filter, any room.
  bool JoinRandomRoom(std::string filter);
  /// Enters a room again, at the place that was kept; without one as a new player, unless `onlyReturning`.
  bool RejoinRoom(std::string name, bool onlyReturning);
  /// Enters the last room again, at the server where it was.
  bool ReconnectAndRejoin();
  bool LeaveRoom(bool keepPlace = false);
  Ref<Room> Current;  // none outside of rooms
  Ref<RoomPlayer> Local;
  bool IsMaster() const;
  /// Asks for another master. The server has the last word.
  void SetMaster(const Ref<RoomPlayer>& player);
  /// What the others can read of the player, now and in later rooms.
  void SetProperty(const std::string& name, const Value& value);

  // ---- events
  /// To the server and to all others in the room. They get the content under `kContentKey`.
  bool Raise(uint8_t code, Value content, bool reliable = true);
  /// Events wait for the next of so many sends; with 0 they never wait.
  int SendsPerSecond = 0;
  void SendNow();
  /// Raises an event here at once, as if the server had sent it. False when nobody listens.
  bool DeliverLocally(uint8_t code, Value parameters);
  /// What a `StateOwner` writes is read by the same view of the others. From 10000 on a view belongs to the player with
  /// the number id / 10000, below to the room's master. Adding it again does nothing.
  void AddView(int id, Component& owner);
  static constexpr int kViewsOfPlayer = 10000;
  static constexpr uint8_t kContentKey = 245;

  std::shared_ptr<::Ticket> Ticket;  // without one nobody can connect
  DictionaryRef Authentication;      // texts, in order: what else the server wants to know
  DictionaryRef LocalProperties;     // see `SetProperty`
  bool Checksums = true;             // in packets, if the server has them; read at the first connection only
  bool Offline = false;
  bool Paused = false;  // nothing is delivered, and nothing is lost
  int StatesPerSecond = 10;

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
  Event<DictionaryRef> OnRoomProperties;  // the properties that have changed
  Event<Ref<RoomPlayer>, DictionaryRef> OnPlayerProperties;

 private:
  struct Notice {
    int Frame;  // the first frame in which it may run
    std::function<void()> Run;
  };
  struct View {
    Weak<Component> Owner;
    StateOwner* State;
  };
  /// A request to enter a room that has no answer yet.
  struct Entry {
    int Number;
    int Frame;      // in which it was sent
    double Latest;  // for the answer, by `Clock::Real`: one that comes while the machine sleeps isn't late
    EnterRoom How;
    std::shared_ptr<struct Awaited> Waiting;
  };
  void Deliver();
  void Tell(std::function<void()> notice, int frames = 1);
  void EndRoom();

  // ---- the connection
  void Hear(PacketHost::News news, const std::string& packet);
  void TakePacket(const List& packet);
  void BeWelcome();
  void Lose(const std::string& cause);
  void SetClock(double asked, double serverTime);
  void MoveStateTime();
  void Send(RoomPacket kind, List content, bool reliable = true);

  // ---- rooms
  bool Enter(EnterRoom how, const std::string& name, const RoomOptions& options = {});
  void BeInside(const List& packet);
  void StayOutside(int code, const std::string& message);
  static Ref<RoomPlayer> TakePlayer(Room& room, const List& record);
  static void Merge(Dictionary& properties, const Dictionary& changed);
  void SendStates();
  void TakeStates(const List& packet);

  RoomState _state = RoomState::Created;
  std::deque<Notice> _notices;
  int _request = 0;  // a newer one makes an older one void
  std::optional<Entry> _entry;

  std::string _address;     // "host:port"
  bool _isWelcome = false;  // the server knows who we are
  bool _rejoins = false;    // enters the last room again after the login
  std::string _lastRoom;
  double _clockOffset = 0;       // milliseconds from our clock to the server's
  double _clockTook = INFINITY;  // how long the answer took that gave it
  double _stateTime = 0;         // milliseconds, like `StateTime`
  std::shared_ptr<struct Awaited> _connecting;
  std::map<int, View> _views;
  double _nextStates = 0, _nextSend = 0;
  std::vector<std::pair<std::string, bool>> _unsent;  // packets, and whether they must arrive
  PacketLink _link;
};
