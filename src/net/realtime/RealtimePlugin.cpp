#include "net/realtime/RealtimePlugin.h"

#include "app/lua/LuaEnvManager.h"
#include "app/scenes/AppSettings.h"
#include "battle/flow/BattleContext.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/bridges/OffensiveUnitBridge.h"
#include "battle/units/weapons/MissileTrace.h"
#include "core/SGData.h"
#include "core/content/GameConfig.h"
#include "core/data/ToStringExt.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredSettings.h"
#include "engine/object/Clock.h"
#include "engine/object/DeviceClock.h"
#include "engine/object/Scene.h"
#include "engine/text/Text.h"
#include "messaging/AV.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CachedEventMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/group/GroupEventCode.h"
#include "net/realtime/group/ParameterKey.h"
#include "net/realtime/group/RealtimeParams.h"
#include "net/realtime/sync/CustomTypes.h"
#include "net/realtime/sync/PlaneAgent.h"
#include "server/player/UserProfile.h"

using GameFramework::GameConfig;
using Realtime::EventCode, Realtime::GroupEventCode;

std::map<uint8_t, std::string> RealtimePlugin::_eventCodeMap;
std::map<uint8_t, std::string> RealtimePlugin::_cloudMsgKeyMap;

// ---------------------------------------------------------------- who may say what

/// Whether a client may tell what a unit does: the one that flies it may, and the room's master for units without a
/// player.
static bool Controls(int sender, const Value& record) {
  if (!BattlefieldMgr::Exist() || !record.IsDictionary()) return false;
  const auto unit = BattlefieldMgr::Inst()->GetUnit(record.Entries().GetInt(CloudMsgKey::HashCode));
  if (!unit) return false;
  if (!Unit::IsVirtual(unit->ActorNr)) return unit->ActorNr == sender;
  const auto room = RealtimeClient::Rooms()->Current;
  return room && room->Master && room->Master->ActorNr == sender;
}
/// Players can raise any event. Only these may come from them; all else is the server's.
static bool Accepts(uint8_t eventCode, const Value& parameters, int sender) {
  if (sender == 0) return true;
  switch (eventCode) {
    case EventCode::CannonFire:
    case EventCode::MissileFire:
    case EventCode::DecoyFire:
    case EventCode::ReleaseColorSmoke:
    case EventCode::SendCommand:
    case EventCode::CaptureFlag:
    case EventCode::CompletedCaptureFlag:
    case EventCode::ReturnFlag:
    case EventCode::EarlyExit:
      return Controls(sender, parameters[RoomClient::kContentKey]);
    case EventCode::SetMissileTargetNull:
      return true;
    default:
      return false;
  }
}

// ---------------------------------------------------------------- texts for the log

/// Leaves out the ids of users.
static Value WithoutUserIds(const Value& value) {
  if (value.Kind() == ValueKind::List) {
    List items;
    for (const Value& item : value.Items()) items.push_back(WithoutUserIds(item));
    return items;
  }
  if (value.Kind() != ValueKind::Dictionary) return value;
  Dictionary entries;
  for (const auto& [key, item] : value.Entries()) {
    if (key.Byte != ParameterKey::UserId && key.Byte != ParameterKey::MasterUserId)
      entries.Add(key, WithoutUserIds(item));
  }
  return entries;
}
static std::string Describe(const Value& value) { return ToStringExt(WithoutUserIds(value)); }
static std::string Describe(const Ref<RoomPlayer>& player) { return player->NickName; }
static std::string Describe(const DictionaryRef& changed) { return Describe(Value(changed)); }

void RealtimePlugin::Note(const std::string& line) const {
  if (ShowLog) Log::Info(line);
}
void RealtimePlugin::NoteEvent(uint8_t eventCode, const Value& parameters) const {
  if (!ShowLog || eventCode == EventCode::UpdateBattleState || eventCode == EventCode::SyncTime) return;
  const auto name = _eventCodeMap.find(eventCode);
  // This event names the players who have loaded by their user ids.
  const std::string content = eventCode == EventCode::UpdateLoadingState ? "" : Describe(parameters);
  Log::Info("OnEventCall : " + (name == _eventCodeMap.end() ? std::to_string(eventCode) : name->second) + "\n" +
            content);
}

static std::map<uint8_t, std::string> NamesOf(const Type& constants) {
  std::map<uint8_t, std::string> names;
  for (const Field& constant : constants.Fields) {
    const Value value = constant.Get(nullptr);
    const auto* number = value.Peek<uint8_t>();
    if (!number) continue;  // what only asks for a code
    const auto [_, added] = names.try_emplace(*number, constant.Name);
    if (!added) Log::Error(std::string(constant.Name) + " Val Exist ");
  }
  return names;
}
void RealtimePlugin::DebugEventCode() { _eventCodeMap = NamesOf(TypeOf<EventCode>()); }
void RealtimePlugin::DebugGroupEventCode() { _eventCodeMap.merge(NamesOf(TypeOf<GroupEventCode>())); }
void RealtimePlugin::DebugCloudMsgKey() { _cloudMsgKeyMap = NamesOf(TypeOf<CloudMsgKey>()); }

// ---------------------------------------------------------------- notices

template <class... A>
void RealtimePlugin::Pass(Event<A...> RoomClient::*notice, const char* name, Event<A...>& event,
                          std::function<void()> then) {
  const Action<A...> listener = [this, name, &event, then](A... arguments) {
    std::string line = name;
    ((line += (line.empty() ? "" : " : ") + Describe(arguments)), ...);
    if (!line.empty()) Note(line);
    event(arguments...);
    if (then) then();
  };
  const auto rooms = RealtimeClient::Rooms();
  (*rooms).*notice += listener;
  _leave.push_back([=] { (*rooms).*notice -= listener; });
}

void RealtimePlugin::Awake() {
  Owner().Name = "RealtimePlugin";
  KeepAcrossScenes(&Owner());
  CoordType::Register();
  CustomTypes::Register();
  const auto rooms = RealtimeClient::Rooms();
  rooms->Checksums = RealtimeParams::GetParams()->CrcCheckEnabled;
  rooms->Accepts = &Accepts;
  rooms->Received += {this, &RealtimePlugin::EventCall};

  const auto countChanged = [] { OnRoomPlayerCountChangedEvent(); };
  const auto stateChanged = [] { OnClientStateChangedEvent(RealtimeClient::Rooms()->State()); };
  const auto disconnected = [] { OnClientStateChangedEvent(RoomState::Disconnected); };
  rooms->OnDisconnected += &RealtimePlugin::ForgetGroups;  // before others hear of it
  using R = RoomClient;
  Pass(&R::OnConnected, "OnConnectedToRealtime", OnConnectedToRealtimeEvent);
  Pass(&R::OnConnectedToMaster, "OnConnectedToMaster", OnConnectedToMasterEvent);
  Pass(&R::OnConnectFailed, "OnFailedToConnectToRealtime", OnFailedToConnectToRealtimeEvent, disconnected);
  Pass(&R::OnConnectionLost, "OnConnectionFail", OnConnectionFailEvent, disconnected);
  Pass(&R::OnDisconnected, "OnDisconnectedFromRealtime", OnDisconnectedFromRealtimeEvent, disconnected);
  Pass(&R::OnJoinedLobby, "", OnJoinedLobbyEvent);
  Pass(&R::OnLeftLobby, "", OnLeftLobbyEvent);
  Pass(&R::OnRoomListUpdated, "", OnReceivedRoomListUpdateEvent);
  Pass(&R::OnCreatedRoom, "OnCreatedRoom", OnCreatedRoomEvent);
  Pass(&R::OnJoinedRoom, "OnJoinedRoom", OnJoinedRoomEvent, countChanged);
  Pass(&R::OnLeftRoom, "OnLeftRoom", OnLeftRoomEvent);
  Pass(&R::OnCreateFailed, "OnRealtimeCreateRoomFailed", OnRealtimeCreateRoomFailedEvent);
  Pass(&R::OnJoinFailed, "OnRealtimeJoinRoomFailed", OnRealtimeJoinRoomFailedEvent, stateChanged);
  Pass(&R::OnRandomJoinFailed, "OnRealtimeRandomJoinFailed", OnRealtimeRandomJoinFailedEvent);
  Pass(&R::OnPlayerJoined, "OnRealtimePlayerConnected", OnRealtimePlayerConnectedEvent, countChanged);
  Pass(&R::OnPlayerLeft, "OnRealtimePlayerDisconnected", OnRealtimePlayerDisconnectedEvent, countChanged);
  Pass(&R::OnMasterChanged, "OnMasterClientSwitched", OnMasterClientSwitchedEvent);
  Pass(&R::OnRoomProperties, "", OnRealtimeCustomRoomPropertiesChangedEvent);
  Pass(&R::OnPlayerProperties, "", OnRealtimePlayerPropertiesChangedEvent);
  Pass(&R::OnFull, "", OnRealtimeMaxCccuReachedEvent);
  rooms->OnFull += &RealtimePlugin::ReportFull;
  rooms->OnAuthenticationFailed += &RealtimePlugin::ReportAuthentication;
}
void RealtimePlugin::OnDestroy() {
  const auto rooms = RealtimeClient::Rooms();
  for (const auto& leave : _leave) leave();
  rooms->OnDisconnected -= &RealtimePlugin::ForgetGroups;
  rooms->OnFull -= &RealtimePlugin::ReportFull;
  rooms->OnAuthenticationFailed -= &RealtimePlugin::ReportAuthentication;
}
void RealtimePlugin::ReportFull() { Log::Error("OnRealtimeMaxCccuReached"); }
/// Somebody may have logged in with the account elsewhere. The messages' service knows, and says so.
void RealtimePlugin::ReportAuthentication(std::string message) {
  Log::Info(message);
  AV::Connected() ? AV::Logout() : AV::Reconnect();
  AV::CreatClient(UserProfile::Inst()->id);
}

void RealtimePlugin::LateUpdate() {
  const auto rooms = RealtimeClient::Rooms();
  if (const RoomState state = rooms->State(); state != _clientState) {
    _clientState = state;
    OnClientStateChangedEvent(state);
  }
  if (const bool connected = rooms->Connected(); connected != _connectionState) {
    _connectionState = connected;
    OnConnectionStateChangedEvent(connected);
  }
}

void RealtimePlugin::SetAuth() {
  Dictionary values{{"UserId", RealtimeClient::UserId()}, {"Version", GameConfig::Version()}};
  if (AppSettings::About) values.Add("VersionCode", std::to_string(AppSettings::About->VersionCode));
  values.Add("Platform", EnumName(GameConfig::Platform()));
  values.Add("ChannelId", GameConfig::ChannelId());
  values.Add("Region", EnumName(GameConfig::Region()));
  RealtimeClient::Rooms()->Authentication = std::make_shared<Dictionary>(std::move(values));
  GroupLobbyName = RealtimeParams::GetParams()->GroupLobbyName;
}
std::string RealtimePlugin::MasterServerAddress() {
  return RealtimeClient::Rooms()->MasterAddress().value_or("<not connected>");
}

// ---------------------------------------------------------------- the last room

void RealtimePlugin::SaveLastRoom(const std::string& roomName) {
  StoredSettings::Set(LastRoomKey, Format("{0}:{1}:{2}", MasterServerAddress(), roomName, Clock::Local().Ticks));
  StoredSettings::Save();
}
void RealtimePlugin::JoinOrCreateRoom(const std::string& roomName) {
  RealtimeClient::SetCustomProperty("CurrentScene", {});
  // A player who drops out keeps his place as long as the battle lasts.
  RealtimeClient::Rooms()->JoinOrCreateRoom(
      roomName,
      {.Visible = false, .EmptyRoomTime = 3000, .PlayerTime = -1, .Plugin = RealtimeParams::GetParams()->PluginName});
}
void RealtimePlugin::ClearLastRealtimeRoom() {
  StoredSettings::Delete(LastRoomKey);
  StoredSettings::Save();
  Log::Info("ClearLastRealtimeRoom");
}
bool RealtimePlugin::HasUnfinishedBattle(std::string& serverAddress, int& port, std::string& roomName) {
  serverAddress.clear();
  port = 0;
  roomName.clear();
  const auto last = StoredSettings::Get(LastRoomKey, std::string());
  if (last.empty()) return false;
  Log::Info("LastRoom : [" + last + "] ");

  constexpr int64_t kLongest = 7 * 60 * DateTime::TicksPerSecond;
  const auto parts = Split(last, ':');
  const int64_t savedAt = parts.size() == 4 ? Value(parts[3]).To<int64_t>().value_or(0) : 0;
  const int readPort = parts.size() == 4 ? Value(parts[1]).To<int>().value_or(0) : 0;
  if (readPort <= 0 || readPort > 0xFFFF || Clock::Local().Ticks - savedAt >= kLongest) {
    ClearLastRealtimeRoom();
    return false;
  }
  serverAddress = parts[0];
  port = readPort;
  roomName = parts[2];
  return true;
}

// ---------------------------------------------------------------- events of the room

void RealtimePlugin::EventCall(uint8_t eventCode, const Value& parameters, int) try {
  NoteEvent(eventCode, parameters);
  if (GroupEventCode::Has(eventCode)) return GroupEventCall(eventCode, parameters.Entries());
  Dispatch(eventCode, parameters[RoomClient::kContentKey]);
} catch (const std::exception& error) {
  Log::Exception(error, "An event of the room makes no sense");
}

void RealtimePlugin::Dispatch(uint8_t eventCode, const Value& content) {
  const auto field = BattlefieldMgr::Exist() ? BattlefieldMgr::Inst() : nullptr;
  using Records = std::vector<DictionaryRef>;
  switch (eventCode) {
    case EventCode::StartLoadBattlefield:
      Run(GameRoomMgr::Inst()->StartLoadBattlefield(content.As<DictionaryRef>()));
      break;
    case EventCode::UnitJoinBattlefield:
      if (field) field->UnitJoinedBattlefield(content.As<Records>());
      GameRoomMgr::Inst()->OnJoinedBattlefield();
      break;
    case EventCode::UpdateLoadingState:
      GameRoomMgr::Inst()->UpdateLoadingState(content.As<DictionaryRef>());
      break;
    case EventCode::GameOver:
      GameOver(content.As<std::string>());
      break;

    case EventCode::PlayerJoinBattlefiled:
      if (field) field->PlayerJoinBattlefiled(content.As<Dictionary>());
      break;
    case EventCode::PlayerLeaveBattlefiled:
      if (field) field->PlayerLeaveBattlefiled(content.As<Dictionary>());
      break;
    case EventCode::UpdateBattleState:
      if (field) field->UpdateUnitDatas(content.As<Records>());
      break;
    case EventCode::RoundReset:
      if (field) field->RoundReset(content.As<Records>());
      break;
    case EventCode::SyncTime:
      if (field) field->SetGameTime(content.As<int>());
      break;
    case EventCode::UpdateBattlefieldInfo:
      if (field) field->UpdateBattlefieldInfo(content.As<DictionaryRef>());
      break;
    case EventCode::CannonFire:
    case EventCode::MissileFire:
    case EventCode::DecoyFire:
    case EventCode::ReleaseColorSmoke:
      if (field) PlayFire(*field, eventCode, content.As<DictionaryRef>());
      break;
    case EventCode::SetMissileTargetNull:
      SetMissileTargetNull(content.As<Dictionary>());
      break;

    case EventCode::EventResponse:
      ForgetCached(content.As<Dictionary>());
      break;
    case EventCode::BroadcastInfo:
      if (TextManager::Exist()) TextManager::Inst()->ShowGameInfo(content.As<std::string>(), "");
      break;
    case EventCode::ChangeMasterClient:
      ChangeMasterClient(content.As<int>());
      break;
    case EventCode::Lua:
      RunLua(content.As<std::string>());
      break;
    case EventCode::Ping:
      AnswerPing(content.As<int>());
      break;
    case EventCode::FetchTimestamp:
      FetchTimestamp(content.As<int>());
      break;
    default:
      break;
  }
}

/// Shows what another client's unit fires.
void RealtimePlugin::PlayFire(const BattlefieldMgr& field, uint8_t eventCode, const DictionaryRef& record) {
  const auto unit = field.GetUnit(record->Get<int>(CloudMsgKey::HashCode));
  if (!unit || !unit->IsMirror()) return;
  if (!unit->Limits.Show(eventCode, DeviceClock::Now())) return;
  const auto gun = unit.As<OffensiveUnit>();
  const auto plane = unit.As<PlaneAgent>();
  if (gun && eventCode == EventCode::CannonFire) gun->CannonFire(record);
  if (gun && eventCode == EventCode::MissileFire) gun->MissileFire(record);
  if (plane && eventCode == EventCode::DecoyFire) plane->DecoyFire(record);
  if (plane && eventCode == EventCode::ReleaseColorSmoke) plane->ReleaseColorSmoke(record);
}
void RealtimePlugin::SetMissileTargetNull(const Dictionary& record) {
  const int attacker = record.Get<int>(CloudMsgKey::AttackerHashCode), fireId = record.Get<int>(CloudMsgKey::FireId);
  const auto& missiles = BattleContext::GetMissileList();
  const auto found = std::ranges::find_if(missiles, [=](const Ref<MissileTrace>& missile) {
    return missile && missile->AttackerHashCode == attacker && missile->FireId == fireId;
  });
  if (found != missiles.end()) Ref(*found)->SetTaregtNullFromRemote();
}
void RealtimePlugin::ForgetCached(const Dictionary& answer) {
  CachedEventMgr::Remove(answer.Get<uint8_t>(CloudMsgKey::EventCode), answer.Get<int>(CloudMsgKey::UniqueIndex));
}

void RealtimePlugin::ChangeMasterClient(int actorNr) {
  const auto rooms = RealtimeClient::Rooms();
  if (!rooms->Connected() || !rooms->Current) return;
  const auto next = rooms->Current->Find(actorNr);
  if (next && next != rooms->Current->Master) rooms->SetMaster(next);
}

/// Only events from the room's server get here.
void RealtimePlugin::RunLua(const std::string& text) {
  const List results = LuaEnvManager::RunForRoom(text);
  if (const std::string json = Json::Write(results); !json.empty()) RealtimeClient::RaiseEvent(EventCode::Lua, json);
}

void RealtimePlugin::AnswerPing(int serverTimestamp) const {
  const int own = RealtimeClient::ServerTimestamp();
  Note(Format("Ping : {0} {1}", own, serverTimestamp));
  RealtimeClient::RaiseEvent(EventCode::Ping, Dictionary{{CloudMsgKey::ClientTimestamp, own},
                                                         {CloudMsgKey::Ping, RealtimeClient::Rooms()->Ping()},
                                                         {CloudMsgKey::ServerTimestamp, serverTimestamp}});
}
void RealtimePlugin::FetchTimestamp(int serverTimestamp) const {
  const int own = RealtimeClient::ServerTimestamp();
  Note(Format("{0} {1} {2}", own, serverTimestamp, std::abs(int64_t{own} - serverTimestamp)));
  RealtimeClient::Rooms()->FetchServerTime();
}

void RealtimePlugin::GameOver(const std::string& status) {
  const bool early = Tarn::SGData::GetBool("@EarlyExit", false, Tarn::DataScope::Scene);
  ClearLastRealtimeRoom();
  if (GameRoomMgr::Exist()) Run(GameRoomMgr::Inst()->CloseGame(status, early));
}
