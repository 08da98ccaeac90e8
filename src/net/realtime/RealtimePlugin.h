#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/net/RoomClient.h"
#include "net/realtime/group/Group.h"

class BattlefieldMgr;

/// A group that looks for players, as everybody may read of it.
struct DisplayGroup {
  DisplayGroup() = default;
  explicit DisplayGroup(const Dictionary& group);

  std::string GroupId;
  ::GameMode GameMode{};
  std::string GameMsg;
  std::string CreatorName, CreatorAvatar;
  int CreatorTeamId = 0;
  std::string CreatorTeamAvatar, CreatorTeamName;
  int64_t CreateAt = 0;  // milliseconds since 1970
  int PlayerCount = 0, MaxPlayerCount = 0;
  std::string CreateUserId;
  int CreatId = 0;
  bool IsVip = false;
};

/// Stands between the room's server and the game: passes on what the connection tells, and what happens in the room. It
/// also knows which room to come back to after an interruption.
class RealtimePlugin : public Component {
 public:
  /// Writes all notices and events into the log, but no user ids.
  bool ShowLog = false;
  // The connection writes no log of its own, but templates of servers may set these.
  int RealtimeLogLevel = 0, DebugLevel = 0;

  /// Tells the servers who logs in, and takes the groups' lobby from the settings of his region.
  static void SetAuth();
  static std::string MasterServerAddress();

  // ---- the last room
  static constexpr const char* LastRoomKey = "LastRealtimeRoom";
  static void SaveLastRoom(const std::string& roomName);
  static void JoinOrCreateRoom(const std::string& roomName);
  static void ClearLastRealtimeRoom();
  /// A battle that was left less than 7 minutes ago, and where it is.
  static bool HasUnfinishedBattle(std::string& serverAddress, int& port, std::string& roomName);

  // ---- groups
  /// The player's own group; none while he is alone.
  static inline Ref<::Group> Group;
  static inline std::string GroupLobbyName = "GLB001";  // where the server keeps the groups of this game
  /// The groups that the server has told of, by their ids.
  static inline std::map<std::string, DictionaryRef> GroupList;
  /// Those among them that look for players, the oldest first.
  static inline std::vector<DisplayGroup> DisplayGroupList;
  /// Whether the server has told of all groups, and tells of changes.
  static inline bool KnowsGroups = false;
  static void ClearGroupList();
  static void RemoveDisplayGroup(const std::string& id);
  /// Whether the player decides: always, while he is alone.
  static bool IsMasterUser();

  // ---- requests to the server of groups, which give whether they were sent
  static bool CreateGroup(const std::string& groupId, uint8_t maxPlayerCount, const DictionaryRef& groupProperties,
                          const DictionaryRef& playerProperties);
  static bool JoinGroup(const std::string& groupId, const DictionaryRef& playerProperties);
  static void RemoveGroup(const std::string& groupId);
  static void SubscribeGroupList(bool subscribe);
  /// Asks the server to tell how many groups there are.
  static void SubscribeGroupLobbyStates(bool subscribe);
  /// The group is forgotten at once.
  static bool LeaveGroup();
  // What a member changes counts once the server has answered. False when it was not asked, as the player is alone.
  static void UpdateGroup(const DictionaryRef& groupProperties, const DictionaryRef& playerProperties);
  static bool StartMatch();
  static bool CancelMatch();
  static bool ChangeOpinion(bool agree);
  static bool StartDirectly();
  static bool RemovePlayer(const std::string& userId);
  static void ChatInGroup(const std::string& text);
  /// With the usual time of that mode and a new landscape.
  static bool ChangeGameMode(GameMode gameMode);
  static bool ChangeGameTime(int gameTime);
  static bool ChangeTerrain(TerrainName terrainName);
  static bool ChangeGameTimeAndTerrain(int gameTime, TerrainName terrainName);
  /// Announces the group: everybody may read of it, and join.
  static bool SendToGroupChannel(const std::string& msg);
  static bool ChangePlanes(const std::vector<int>& planeIds, GameMode gameMode);
  /// Tells the planes that the player has chosen for the group's mode, as soon as no place is empty.
  static void TellPlanes();
  static bool ChangeCoats(const std::vector<int>& coatIds);
  /// `activeWeapons` is what the player owns of them, as the game server writes it.
  static bool ChangeWeapons(const std::string& activeWeapons, int missileId, int cannonId, int decoyId,
                            int missileGrId);

  // ---- what the server has answered or told
  static inline Event<> OnJoinGroupEvent, OnLeaveGroupEvent, OnFailedLeaveGroupEvent;
  static inline Event<uint8_t> OnFailedJoinGroupEvent, OnFailedStartMatchEvent;  // with the code
  static inline Event<std::string> OnPlayerJoinGroupEvent, OnPlayerLevelGroupEvent;
  static inline Event<> OnGroupUpdateEvent, OnDismissGroupEvent, OnGroupListUpdateEvent;
  static inline Event<> OnChangeOpinionEvent, OnFailedChangeOpinionEvent;
  static inline Event<> OnStartMatchEvent, OnCancelMatchEvent, OnFailedCancelMatchEvent;
  static inline Event<std::string, std::string> OnChatEvent;  // who has written, and what

  // ---- names for the log
  static void DebugEventCode();
  static void DebugGroupEventCode();  // after `DebugEventCode`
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

  /// Handles an event that another player or the room's server has sent.
  void EventCall(uint8_t eventCode, const Value& parameters, int sender);

 private:
  /// Raises an event of the game whenever the connection has this notice. `then` runs after the event's listeners.
  template <class... A>
  void Pass(Event<A...> RoomClient::*notice, const char* name, Event<A...>& event, std::function<void()> then = {});
  static void ForgetGroups();
  static void ReportFull();
  static void ReportAuthentication(std::string message);
  void Note(const std::string& line) const;
  void NoteEvent(uint8_t eventCode, const Value& parameters) const;

  // ---- events of the room
  void Dispatch(uint8_t eventCode, const Value& content);

  // ---- events of groups
  static void GroupEventCall(uint8_t eventCode, const Dictionary& content);
  static void OnUpdateGroup(const Dictionary& content);
  static void JoinGroupCallback(const Dictionary& content);
  static void LeaveGroupCallback(const Dictionary& content);
  static void RemoveGroupCallback(const Dictionary& content);
  static void OnChatInGroup(const Dictionary& content);
  static void StartGame(const Dictionary& content);
  static void UpdateGroupList(const Dictionary& list);
  static void UpdateGroupListUpdate(const Dictionary& list);

  static void PlayFire(const BattlefieldMgr& field, uint8_t eventCode, const DictionaryRef& record);
  static void SetMissileTargetNull(const Dictionary& record);
  static void ForgetCached(const Dictionary& answer);
  static void ChangeMasterClient(int actorNr);
  static void RunLua(const std::string& text);
  void AnswerPing(int serverTimestamp) const;
  void FetchTimestamp(int serverTimestamp) const;
  void GameOver(const std::string& status);

  static inline bool _isLeaving = false;  // the server still tells of a group that the player has left
  static std::map<uint8_t, std::string> _eventCodeMap, _cloudMsgKeyMap;
  std::vector<std::function<void()>> _leave;  // ends what was begun with the connection
  RoomState _clientState = RoomState::Unseen;
  bool _connectionState = false;
};
