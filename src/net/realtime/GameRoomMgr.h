#pragma once
#include <string>
#include <vector>

#include "battle/flow/Camp.h"
#include "config/places/TerrainName.h"
#include "core/MonoSingleton.h"

enum class GameMode;

/// The room of the battle that the player is in, offline too: loads its scenes, and closes it.
class GameRoomMgr : public MonoSingletonAC<GameRoomMgr> {
 public:
  // ---- what is played; to be read only
  ::GameMode GameMode{};
  ::TerrainName TerrainName = ::TerrainName::HD;
  int MaxGameTime = 0, OvertimeTime = 0;  // in milliseconds; 0: no limit
  std::string RoomName;
  Camp MyCamp = Camp::Null;
  /// One record for each player: see `CloudMsgKey`.
  std::vector<Dictionary> ActorsProperties;

  // ---- how far the battle is
  bool GameStarted = false;
  bool GameClosed = false;
  bool IsInBattle() const { return GameStarted && !GameClosed; }
  /// The landscape stands, and the loading page is gone: the battle may begin.
  bool FinishLoadBattlefield = false;
  bool LoadingSceneUnloaded = false;
  /// By user id: who has finished loading.
  DictionaryRef PlayerLoadingStates;

  // ---- what loading waits for
  bool CanLoadBattlefield = true;
  /// False while the loading page still has something to show.
  bool LoadingScnenDisplyEnd = true;
  /// Loads the landscape again, even if it is there.
  bool NeedReloadTerrainScene = false;

  static bool IsOnlineGame();
  static bool IsOfflineMode();

  /// Forgets the battle: for a new login, and for the next battle.
  void Reset();
  void Rematch();

  // ---- the room's events
  Routine StartLoadBattlefield(DictionaryRef content);
  void OnJoinedBattlefield();
  void UpdateLoadingState(const DictionaryRef& states);
  /// Loads the landscape, once the battle's scene is there.
  void LoadTerrain();
  /// Begins the battle, once its settings are known.
  void StartGame();
  Routine UnloadLoadingScene();
  /// `content` is the battle's status, as the server has it.
  Routine CloseGame(std::string content, bool isEarlyExit);
  void ManualClose();

  void OnSceneLoaded(const Ref<Scene>& scene, SceneMode mode) override;
  void OnSceneUnloaded(const Ref<Scene>& scene) override;

 protected:
  void Construct() override;

 private:
  /// False, with an error in the log, when there is no such battle.
  bool ReadSettings(const DictionaryRef& content);
  void ReadPlayers();
  Routine BeginBattle();
  void BackToHangar();

  DictionaryRef _gameProperties;
};
