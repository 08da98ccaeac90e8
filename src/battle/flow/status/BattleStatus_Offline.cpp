#include "battle/flow/status/BattleStatus_Offline.h"

#include <cmath>
#include <map>

#include "battle/flow/BattleContext.h"
#include "battle/flow/FightConsumeMgr.h"
#include "battle/flow/status/BattleStatus_Career.h"
#include "battle/flow/status/BattleStatus_LevelRace.h"
#include "battle/flow/status/BattleStatus_NavalBattle.h"
#include "battle/flow/status/BattleStatus_Survival.h"

int BattleStatus_Offline::GetKillNpcCount() const { return static_cast<int>(npcPlaneList.size()); }
int BattleStatus_Offline::GetPlayerKilledCount() const { return pkc; }

static Dictionary Amounts(const std::map<int, int>& amounts) {
  Dictionary texts;
  for (const auto& [id, amount] : amounts) texts.Set(std::to_string(id), amount);
  return texts;
}
static int RoundUp(float amount) { return static_cast<int>(std::ceil(amount)); }

Dictionary BattleStatus_Offline::ExportStatus() const {
  Dictionary status{
      {"gameMode", gameMode},
      {"missionID", missionID},
      {"startTime", static_cast<int64_t>(startTime)},
      {"finishTime", static_cast<int64_t>(finishTime)},
      {"gameTime", gameTime},
      {"criCnt", criCnt},
      {"weapon", Amounts(FightConsumeMgr::GetConsumeWeapon())},
      {"premium", premiumList},
      {"npcPlaneList", npcPlaneList},
      {"totalDamage", RoundUp(totalDamage)},
      {"totalLostHp", RoundUp(totalLostHp)},
      {"planes", planes},
      {"terrain", BattleContext::TerrainName()},
  };
  const auto& smoke = FightConsumeMgr::GetConsumeColorSmoke();
  if (!smoke.empty()) status.Set("colorSmoke", Amounts(smoke));
  status.Set("#win", gameResult == GameResult::Win ? 1 : 0);
  return status;
}

// ---------------------------------------------------------------- what each mode adds

Dictionary BattleStatus_Survival::ExportStatus() const {
  Dictionary status = BattleStatus_Offline::ExportStatus();
  status.Set("wave", wave);
  return status;
}

Dictionary BattleStatus_Career::ExportStatus() const {
  Dictionary status = BattleStatus_Offline::ExportStatus();
  status.Set("hpRemainRate", hpRemainRate);
  status.Set("cannonHitRate", cannonHitRate);
  status.Set("rank", rank);
  return status;
}

Dictionary BattleStatus_LevelRace::ExportStatus() const {
  Dictionary status = BattleStatus_Offline::ExportStatus();
  status.Set("score", score);
  status.Set("raceType", raceType);
  status.Set("seed", seed);
  return status;
}

int BattleStatus_NavalBattle::GetKillNpcCount() const {
  return static_cast<int>(npcPlaneList.size() + cbAtTask.size() + mbAtTask.size());
}
Dictionary BattleStatus_NavalBattle::ExportStatus() const {
  Dictionary status = BattleStatus_Offline::ExportStatus();
  status.Set("taskMask", taskMask);
  status.Set("mLev", mLev);
  status.Set("cbAtTask", cbAtTask);
  status.Set("mbAtTask", mbAtTask);
  return status;
}
