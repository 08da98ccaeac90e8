#include "net/realtime/GameRoomMgr.h"

#include "app/Utils.h"
#include "app/scenes/GameEnv.h"
#include "app/scenes/Level3.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/flow/BattleMode.h"
#include "battle/units/bridges/UnitActorNrMgr.h"
#include "config/modes/GameModeHelper.h"
#include "core/HashCodeMgr.h"
#include "core/Identifys.h"
#include "engine/asset/Bundle.h"
#include "engine/object/Scene.h"
#include "engine/text/Text.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CachedEventMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/RealtimeClient.h"
#include "server/player/UserProfile.h"

using Realtime::EventCode;

void GameRoomMgr::Construct() {
  KeepAcrossScenes(&Owner());
  Owner().Name = "GameRoomMgr";
  Reset();
}

bool GameRoomMgr::IsOnlineGame() { return Exist() && GameModeHelper::IsOnlineMode(Inst()->GameMode); }
bool GameRoomMgr::IsOfflineMode() { return RealtimeClient::Rooms()->Offline; }

void GameRoomMgr::Reset() {
  StopAllTasks();
  GameStarted = GameClosed = false;
  CanLoadBattlefield = true;
  RoomName.clear();
  NeedReloadTerrainScene = false;
  UnitActorNrMgr::Reset();
}
void GameRoomMgr::Rematch() {
  StopAllTasks();
  GameStarted = GameClosed = false;
  NeedReloadTerrainScene = true;
  UnitActorNrMgr::Reset();
}
void GameRoomMgr::ManualClose() {
  GameClosed = true;
  CachedEventMgr::Clear();
}

// ---------------------------------------------------------------- the way into the battle

template <class E>
static bool IsNamed(E value) {
  return EnumOf<E>().Find(static_cast<int64_t>(value));
}
bool GameRoomMgr::ReadSettings(const DictionaryRef& content) {
  const DictionaryRef settings = content ? content->Get<DictionaryRef>(CloudMsgKey::GroupProperties) : nullptr;
  if (!settings) {
    Log::Error("The room doesn't say what is to be played.");
    return false;
  }
  const auto terrain = settings->Get<::TerrainName>(CloudMsgKey::Terrain);
  const auto mode = settings->Get<::GameMode>(CloudMsgKey::GameMode);
  if (!IsNamed(mode) || !IsNamed(terrain)) {
    Log::Error(Format("There is no mode {0}, or no landscape {1}.", EnumName(mode), EnumName(terrain)));
    return false;
  }
  const BattleMode& parts = BattleMode::Of(mode);
  if (!FindType(parts.Controller) || (*parts.Record && !FindType(parts.Record))) {
    Log::Error(Format("{0} can't be played: its controller or record in battle/flow/BattleMode.cpp is missing.",
                      EnumName(mode)));
    return false;
  }
  _gameProperties = settings;
  ActorsProperties.clear();
  for (const auto& player : content->Get<std::vector<Dictionary>>(CloudMsgKey::ActorProperties)) {
    ActorsProperties.push_back(player);
  }
  TerrainName = IsOfflineMode() ? Tarn::GameEnv::Inst()->GetDebugTerrain(terrain) : terrain;
  GameMode = mode;
  MaxGameTime = settings->Get<int>(CloudMsgKey::GameTime) * 1000;
  OvertimeTime = settings->Get<int>(CloudMsgKey::OvertimeTime) * 1000;
  return true;
}
void GameRoomMgr::ReadPlayers() {
  for (const Dictionary& player : ActorsProperties) {
    const auto userId = player.Get<std::string>(CloudMsgKey::UserId);
    const bool isMyself = userId == RealtimeClient::UserId();
    // When the room tells no hash codes, they follow from the user ids.
    const int hashCode = player.Get<int>(CloudMsgKey::HashCode, HashCodeMgr::GetHashCode(userId));
    HashCodeMgr::Update(hashCode, isMyself ? Identifys::UserId() : userId);
    if (isMyself) MyCamp = player.Get<Camp>(CloudMsgKey::Camp);
  }
}
void GameRoomMgr::StartGame() {
  GameStarted = true;
  GameClosed = false;
  BattleContext::GameMode = GameMode;
  BattleContext::SetTerrainName(TerrainName);
  UserProfile::Inst()->TakeSnapshot();
}

Routine GameRoomMgr::StartLoadBattlefield(DictionaryRef content) {
  const auto rooms = RealtimeClient::Rooms();
  if (rooms->Current) RoomName = rooms->Current->Name;
  if (!ReadSettings(content)) co_return;
  ReadPlayers();
  StartGame();
  co_await Until([this] { return CanLoadBattlefield; });

  FinishLoadBattlefield = false;
  PlayerLoadingStates = nullptr;
  const bool reload = std::exchange(NeedReloadTerrainScene, false);
  if (!reload && Scenes::Find(EnumName(TerrainName)).Loaded) {
    FinishLoadBattlefield = true;
    RealtimeClient::RaiseEvent(EventCode::ChangeSceneState, true);
    co_return;
  }
  rooms->Paused = true;  // until the landscape stands
  LoadingSceneUnloaded = false;
  Level3::NextLevel = "Level4";
  Scenes::Load("Level3");
}

void GameRoomMgr::LoadTerrain() {
  const std::string name = EnumName(TerrainName);
  if (Scenes::Find(name).Loaded) return;
  if (Scenes::LoadAsync(name, SceneMode::Additive)->Done) BackToHangar();
}
void GameRoomMgr::OnSceneLoaded(const Ref<Scene>& scene, SceneMode mode) {
  if (mode == SceneMode::Additive) Scenes::SetActive(scene->Name);
  if (scene->Name != EnumName(TerrainName)) return;
  if (scene->Roots().empty()) return BackToHangar();
  RealtimeClient::Rooms()->Paused = false;
  RealtimeClient::RaiseEvent(EventCode::ChangeSceneState, true);
}
/// Gives the battle up. What went wrong is in the log.
void GameRoomMgr::BackToHangar() {
  RealtimeClient::Rooms()->Paused = false;
  GameClosed = true;
  Tarn::Utils::LoadToHangar();
}

void GameRoomMgr::UpdateLoadingState(const DictionaryRef& states) { PlayerLoadingStates = states; }
void GameRoomMgr::OnJoinedBattlefield() {
  if (!LoadingSceneUnloaded) Run(UnloadLoadingScene());
}
Routine GameRoomMgr::UnloadLoadingScene() {
  Log::Info("UnloadLoadingScene");
  if (!Scenes::Find("Level3").Loaded) co_return;
  co_await Until([this] { return LoadingScnenDisplyEnd; });
  co_await EndOfFrame;
  co_await Scenes::UnloadAsync("Level3");
}

void GameRoomMgr::OnSceneUnloaded(const Ref<Scene>& scene) {
  if (BattlefieldMgr::Exist() && scene->Name == "Level3") Run(BeginBattle());
}
Routine GameRoomMgr::BeginBattle() {
  LoadingSceneUnloaded = true;
  RealtimeClient::RaiseEvent(EventCode::LoadingSceneUnloaded, uint8_t{1});
  const auto battlefield = BattlefieldMgr::Inst();
  if (battlefield->GameTimeFromServer == 0) battlefield->SetGameTime(0);
  co_await ReleaseUnusedAssets();
  FinishLoadBattlefield = true;
}

// ---------------------------------------------------------------- the end

Routine GameRoomMgr::CloseGame(std::string content, bool isEarlyExit) {
  if (GameClosed) co_return;
  GameClosed = true;
  CachedEventMgr::Clear();
  if (BattlefieldMgr::Exist()) BattlefieldMgr::Inst()->CloseBattlefield();
  co_await UnloadLoadingScene();
  if (BattleManager::Exist()) BattleManager::Inst()->FinishBattle_Online(content, isEarlyExit);
}
