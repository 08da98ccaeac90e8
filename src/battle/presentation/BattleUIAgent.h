#pragma once
#include <string>

#include "config/modes/CareerTask.h"
#include "core/MonoSingleton.h"

namespace TarnGUI {
class HUDPage;
}
class BulletHoleControl;
class MissileDamageEffect;

/// What battles tell their page. Where the page, or the part of it that would show something, is missing, nothing
/// happens.
class BattleUIAgent : public MonoSingleton<BattleUIAgent> {
 public:
  static void BringInHUD();
  static void BringOutHUD();
  static void HideHUDWithoutMovement();
  /// None outside of battles.
  static Ref<TarnGUI::HUDPage> Hud();

  void GameOver();
  void UpdateTime(float time);
  /// Whether the player has dropped out of his room.
  void UpdatePingColor(bool active);
  /// The bar shows that the energy is used up.
  void EnableEnergyAnim(bool active);

  // ---- the mode's panel at the top of the page, with its numbers; times in seconds
  void UpdateWave_Survival(int wave);
  void UpdateWave_Boss(int currentWave, int maxWave);
  void UpdateSubtask_Boss(CareerSubtaskType taskType, const Value& value);
  void UpdateTime_Duel(float gameTime);
  void UpdateScore_Duel(int myScore, int oppoScore);
  void UpdateKillCount_Duel(int killCnt);
  void UpdateWave_CannonOnly(int currentWave, int maxWave);
  void UpdateHitRate_CannonOnly(float hitRate);
  void UpdateKillCount_Scuffle(int killCnt);
  void UpdateTime_Scuffle(float gameTime);
  void UpdateRank_Scuffle(int myRank, int totalCnt);
  void UpdateTime_LevelRace(float time);
  void UpdateScore_LevelRace2(int myScore, int targetScore);
  void UpdateTime_LevelRace2(float time);
  void UpdateWave_NavalBattle(int wave, int maxWave);
  void UpdateFightTime_NavalBattle(float fightTime, Color color);
  /// What the present task is, and whether it has a time.
  void UpdateDisplay_NavalBattle(bool hasCountdown);
  void UpdateAim_NavalBattle(const std::string& aim);

  // ---- warnings; in seconds
  void WarningTime(float time, float sustain = 3);
  void WarningTime(const std::string& val, float sustain);
  void HideWaringTime();
  void CountdownTime(int time);
  void HideCountdownTime();
  /// Counts the battle's last half minute: call it whenever its clock has gone on.
  void WarnOfEnd(float lastTime, float time);

  // ---- the player was hit
  void ShowCannonDamage();
  void ShowMissileDamage();

 private:
  Ref<BulletHoleControl> _bulletHoles;
  Ref<MissileDamageEffect> _missileDamage;
};
