#pragma once
#include "battle/flow/GameResult.h"
#include "battle/flow/status/BattleStatus.h"
#include "engine/type/Value.h"

/// The record of a battle without a room's server. The game server hears of it afterwards.
class BattleStatus_Offline : public BattleStatus {
 public:
  int missionID = 0;
  double startTime = 0, finishTime = 0;  // in server time
  int gameTime = 0;
  int criCnt = 0;  // the player's critical hits
  std::vector<int> premiumList;
  std::vector<int> npcPlaneList;  // the AI ids of those that were shot down
  GameResult gameResult = GameResult::None;
  int pkc = 0;  // how often the player was shot down
  float totalDamage = 0;
  float totalLostHp = 0;

  int GetKillNpcCount() const override;
  int GetPlayerKilledCount() const override;
  virtual Dictionary ExportStatus() const;
};
