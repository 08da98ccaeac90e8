#pragma once
#include "battle/flow/GameResult.h"
#include "battle/flow/status/BattleStatus.h"
#include "engine/type/Value.h"

/// The same for a battle without a server, which learns of it afterwards.
class BattleStatus_Offline : public BattleStatus {
 public:
  int missionID = 0;
  double startTime = 0, finishTime = 0;  // in server time
  int gameTime = 0;
  int criCnt = 0;  // his critical hits
  std::vector<int> premiumList;
  std::vector<int> npcPlaneList;  // the AI ids of those that were shot down
  GameResult gameResult = GameResult::None;
  int pkc = 0;  // how often he was
  float totalDamage = 0;
  float totalLostHp = 0;

  int GetKillNpcCount() const override;
  int GetPlayerKilledCount() const override;
  virtual Dictionary ExportStatus() const;
};
