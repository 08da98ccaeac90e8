#pragma once
#include <string>

#include "engine/object/SceneObject.h"

enum class GameMode;
class BattleManager;
class UnitManager;

/// The base of the controllers that lead through a mode: offline they make the enemies and decide who has won, online
/// they follow the room's server. It tells the player of what happens in every mode: who was shot down, critical hits,
/// commands.
class BaseMissionController : public Component {
 public:
  ::GameMode GameMode{};
  int missionID = 0;

  // ---- in seconds
  static float FirstWaveWaitTime();
  static float WaveFixedWaitTime();
  static float InfoTotalTime();  // how long news are seen
  static float XpTotalTime();    // and rewards
  static float WaveStartDelayTime();

  // ---- hooks of the modes
  virtual void MissionStart();
  virtual void AddListener();
  /// Does nothing, since the modes' own listeners end by themselves. A script that has added others ends them here.
  virtual void RemoveListener();
  /// An event of the room.
  virtual void EventCall(uint8_t eventCode, const Value& parameters, int senderId);
  virtual void OnUnitDestroy(const Ref<UnitManager>& unitManager);

  void Awake() override;
  void OnDestroy() override;

  // ---- news. They come after `delay` seconds of game time; a later one takes the place of one that still waits, and
  // none comes after the end.
  void ShowGameInfo(const std::string& text, float delay);
  void ShowTaskInfo(const std::string& text, float delay);
  void ShowWaveInfo(int currentWave, float delay);
  void ShowWaveCompeleteInfo(int currentWave, float delay);
  /// The mode and its aim.
  void ShowMode();
  void SendCommand(const Dictionary& data);
  void UnitDecreaseHP(const DictionaryRef& data);

 protected:
  Ref<BattleManager> battleMgr;
  bool isFighting = false;

 private:
  void Replace(TaskHandle& news, const std::string& text, float delay, Action<std::string> show);
  void CountHit(const Dictionary& data);
  static void ShowHit(const Dictionary& data);

  TaskHandle _gameInfo, _taskInfo, _waveComplete;  // news that wait for their time
};
