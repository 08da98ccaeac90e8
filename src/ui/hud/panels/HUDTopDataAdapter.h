#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

enum class GameMode;
class InGameTopData;

/// Holds the panel at the top of the battle's page, and passes the battle's numbers on to it. Those that the present
/// mode's panel doesn't show are ignored.
class HUDTopDataAdapter : public Component {
 public:
  /// None before the landscape is there, and in modes without a panel.
  Ref<InGameTopData> topData;
  glm::vec3 anchorPos{0, -50, 0};

  void Init(GameMode gameMode);
  void Update() override;

  // See `BattleUIAgent`, which calls these.
  void DoUpdateTime(float time);
  void UpdateWave_Survival(int wave);
  void UpdateWave_Boss(int currentWave, int maxWave);
  void UpdateSubtask_Boss(int subtaskType, const Value& value);
  void UpdateTime_Duel(float gameTime);
  void UpdateScore_Duel(int myScore, int opponentScore);
  void UpdateKillCount_Duel(int killCount);
  void UpdateWave_CannonOnly(int currentWave, int maxWave);
  void UpdateHitRate_CannonOnly(float hitRate);
  void UpdateKillCount_Scuffle(int killCount);
  void UpdateTime_Scuffle(float gameTime);
  void UpdateRank_Scuffle(int myRank, int totalCount);
  void UpdateTime_LevelRace(float time);
  void UpdateScore_LevelRace2(int myScore, int targetScore);
  void UpdateTime_LevelRace2(float time);
  void UpdateWave_NavalBattle(int wave, int maxWave);
  void UpdateFightTime_NavalBattle(float fightTime, Color color);
  void UpdateDisplay_NavalBattle(bool hasCountdown);
  void UpdateAim_NavalBattle(const std::string& aim);

 private:
  void CreateTopDataArea();

  std::string _waiting;  // the panel's template, until it can be made
  GameMode _mode{};
};
