#pragma once
#include "battle/flow/missions/TimedMissionController.h"
#include "config/modes/DuelData.h"

/// How a duel stands.
struct DuelScoreData {
  int kills = 0;             // of the player
  int killedTimes = 0;       // how often he was destroyed, by whatever
  int enemyKills = 0;        // how often the enemy or a crash destroyed him
  int enemyKilledTimes = 0;  // how often the enemy was destroyed, by whatever
  int enemyPlane = 0;
};

/// A mission of the career: against one enemy, who returns as often as the player does. Whoever was destroyed less
/// often wins at the end; the player loses a draw.
class DuelController : public TimedMissionController {
 public:
  DuelScoreData scoreData;

  void MissionStart() override;
  /// A duel counts by other events than most modes, and has no news of hits.
  void AddListener() override;

  // ---- called later, by name
  void CreateNPC();
  void CreatePlayerPlane();
  void RefreshScore();

 protected:
  void ShowTime(float time) override;
  void OnTimeOut() override;

 private:
  void OnApplyResult(int attacker, int destroyed);

  Ref<DuelData> duelData;
};
