#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/net/RoomClient.h"

class BattlefieldMgr;

/// The players who want to fight together, before their battle.
class Group : public Object {
 public:
  bool IsRoomFull() const;
};

/// Stands between the room's server and the game: passes on what the connection tells, and what happens in the room. It
/// also knows which room to come back to after an interruption.
class RealtimePlugin : public Component {
 public:
  /// The player's own; none while he is alone.
  static inline Ref<::Group> Group;

  /// Writes all notices and events into the log. The users' ids stay out: who has one can log in.
  bool ShowLog = false;

  /// Tells the servers who logs in.
  static void SetAuth();
  static std::string MasterServerAddress();

  // ---- the last room
  static constexpr const char* LastRoomKey = "LastRealtimeRoom";
  static void SaveLastRoom(const std::string& roomName);
  static void JoinOrCreateRoom(const std::string& roomName);
  static void ClearLastRealtimeRoom();
  /// A battle that was left less than 7 minutes ago, and where it is.
  static bool HasUnfinishedBattle(std::string& serverAddress, int& port, std::string& roomName);

  // ---- names for the log
  static void DebugEventCode();
  static void DebugCloudMsgKey();

  // ---- notices
  static inline Event<RoomState> OnClientStateChangedEvent;
  static inline Event<bool> OnConnectionStateChangedEvent;
  static inline Event<> OnConnectedToRealtimeEvent, OnConnectedToMasterEvent, OnDisconnectedFromRealtimeEvent;
  static inline Event<std::string> OnFailedToConnectToRealtimeEvent, OnConnectionFailEvent;  // with the cause
  static inline Event<> OnRealtimeMaxCccuReachedEvent;
  static inline Event<> OnJoinedLobbyEvent, OnLeftLobbyEvent, OnReceivedRoomListUpdateEvent;
  static inline Event<> OnCreatedRoomEvent, OnJoinedRoomEvent, OnLeftRoomEvent, OnRoomPlayerCountChangedEvent;
  static inline Event<int, std::string> OnRealtimeCreateRoomFailedEvent, OnRealtimeJoinRoomFailedEvent,
      OnRealtimeRandomJoinFailedEvent;  // with code and message
  static inline Event<Ref<RoomPlayer>> OnRealtimePlayerConnectedEvent, OnRealtimePlayerDisconnectedEvent,
      OnMasterClientSwitchedEvent;
  static inline Event<DictionaryRef> OnRealtimeCustomRoomPropertiesChangedEvent;
  static inline Event<Ref<RoomPlayer>, DictionaryRef> OnRealtimePlayerPropertiesChangedEvent;

  void Awake() override;
  void LateUpdate() override;
  void OnDestroy() override;

  /// What happens in the room.
  void EventCall(uint8_t eventCode, const Value& parameters, int sender);

 private:
  /// Has an event of the game's own follow the connection's notice. `then` runs behind its listeners.
  template <class... A>
  void Pass(Event<A...> RoomClient::*notice, const char* name, Event<A...>& event, std::function<void()> then = {});
  static void ReportFull();
  static void ReportAuthentication(std::string message);
  void Note(const std::string& line) const;
  void NoteEvent(uint8_t eventCode, const Value& parameters) const;

  // ---- events of the room
  void Dispatch(uint8_t eventCode, const Value& content);
  static void GroupEventCall(uint8_t eventCode, const Value& parameters);
  static void PlayFire(const BattlefieldMgr& field, uint8_t eventCode, const DictionaryRef& record);
  static void SetMissileTargetNull(const Dictionary& record);
  static void ForgetCached(const Dictionary& answer);
  static void ChangeMasterClient(int actorNr);
  static void RunLua(const std::string& text);
  void AnswerPing(int serverTimestamp) const;
  void FetchTimestamp(int serverTimestamp) const;
  void GameOver(const std::string& status);

  static std::map<uint8_t, std::string> _eventCodeMap, _cloudMsgKeyMap;
  std::vector<std::function<void()>> _leave;  // ends what was begun with the connection
  RoomState _clientState = RoomState::Unseen;
  bool _connectionState = false;
};
