#pragma once
#include "battle/flow/missions/TimedMissionController.h"
#include "config/modes/DuelData.h"

/// How a duel stands.
struct DuelScoreData {
  int kills = 0;             // of the player
  int killedTimes = 0;       // he was destroyed, by whatever
  int enemyKills = 0;        // the player was destroyed: his crashes count, too
  int enemyKilledTimes = 0;  // the enemy was destroyed, by whatever
  int enemyPlane = 0;
};

/// A mission of the career: against one enemy, who returns as often as the player does. Who is destroyed less often
/// until the end has won; the player loses a draw.
class DuelController : public TimedMissionController {
 public:
  DuelScoreData scoreData;

  void MissionStart() override;
  /// It counts by other events than most modes, and has no news of hits.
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
