/*
 * Holds the tables of the offline battles against one another: what one table names by id must be
 * found in the next. Each test makes its GameTables first and then reads through
 * CfgDataCollection, walking from missions, waves and levels down to single enemies. CheckWave
 * passes each enemy on to CheckEnemy, and the tests do the same with enemies that stand alone.
 */
#include "battle/ai/AIPlaneAttrCfgData.h"
#include "config/CfgDataCollection.h"
#include "config/bases/LabWeaponAttrCfgData.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/modes/BossModeCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/CoModeCfgData.h"
#include "config/modes/DuelModeCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/ScuffleModeCfgData.h"
#include "config/modes/SurvivalModeCfgData.h"
#include "config/races/LevelRaceCfgData.h"
#include "config/races/LevelRaceX2CfgData.h"
#include "engine/text/Text.h"
#include "tests/config/GameTables.h"

using Tables = CfgDataCollection;

/// An unknown enemy would fly like the first one.
static void CheckEnemy(int id) {
  const auto& enemies = Tables::Get<AIPlaneAttrCfgData>();
  // 11001 has to be let through first, since compared with itself it would look unknown.
  CHECK_MESSAGE((id == 11001 || enemies->GetAIPlaneAttr(id) != enemies->GetAIPlaneAttr(11001)), id);
}
// The amounts are added up over the whole wave, so one plane each of two kinds is enough, while an
// empty wave fails.
static void CheckWave(const std::vector<NPCWaveItem>& wave) {
  int planes = 0;
  for (const auto& [enemy, amount] : wave) {
    CheckEnemy(enemy);
    planes += amount;
  }
  CHECK(planes >= 2);
}

TEST_CASE("every battle alone has its enemies, and two stars in each mission open the whole career") {
  const GameTables tables;
  for (const auto& mission : Tables::Get<CareerCfgData>()->TaskList) {
    CAPTURE(mission->ToString());
    // TaskIdx counts from 1, so the fifth mission may ask for at most 2 * 4 = 8 stars, and the
    // first for none.
    const int enough = 2 * (mission->TaskIdx - 1);
    CHECK(mission->NeedStar <= enough);
    CHECK(Tables::Get<CareerCfgData>()->GetStageNeedStar(mission->StageID) <= enough);
    const int id = mission->MissionID;
    if (mission->MissionMode == GameMode::BOSS) {
      const auto boss = Tables::Get<BossModeCfgData>()->GetBossWaveData(id);
      CheckEnemy(boss->BossAiID);
      for (const auto& item : boss->waveList) CheckEnemy(item.AiID);
    } else if (mission->MissionMode == GameMode::CANNON_ONLY) {
      for (const auto& wave : Tables::Get<CoModeCfgData>()->GetCOWaveData(id)->waveList) CheckWave(wave);
    } else {
      // A mode without a branch above is looked up as a duel or else as a scuffle, so a new mode
      // needs its own branch.
      const bool duel = mission->MissionMode == GameMode::DUEL;
      CheckEnemy(duel ? Tables::Get<DuelModeCfgData>()->GetDuelData(id)->AiID
                      : Tables::Get<ScuffleModeCfgData>()->GetScuffleData(id)->AiID);
    }
  }
  const auto& survival = Tables::Get<SurvivalModeCfgData>();
  for (int wave = 1; wave <= survival->MaxWave(); wave++) CheckWave(survival->GetWaveData(wave)->WaveItemList);
  for (const auto& level : Tables::Get<LevelRaceCfgData>()->DataList) {
    for (const int enemy : level->PlaneList) CheckEnemy(enemy);
    // The X2 level is looked up by the race and level of the plain one, so levels that stand in
    // the X2 table alone are not visited.
    CheckEnemy(Tables::GetLevelRaceX2CfgData()->GetLevelRaceX2Data(level->RaceType)->GetLevelData(level->Level)->aiID);
  }
}

TEST_CASE("naval levels have enemies for what they ask, and no two ships in one place") {
  const GameTables tables;
  const auto& naval = Tables::Get<NavalBattleCfgData>();
  std::set<NavalBattleSubtaskType> types;
  for (int id = 1; id <= naval->GetOpenMissionCnt(); id++) {
    for (const auto& level : naval->GetNavalBattleBean(id)->levelBeanList) {
      CAPTURE(Format("{0}_{1}", id, level->level));
      naval->GetTerrainName(level->sceneCode);
      // One set serves all tasks of a level: insert() refuses a place that an earlier task already
      // took.
      std::set<std::string> places;
      for (const auto& task : level->subtaskList) {
        types.insert(task->taskType);
        CheckEnemy(task->enemyPlaneLev);
        CHECK(task->enemyPlaneAmt > 0);
        const int asked = static_cast<int>(task->taskType) % 3;  // planes, batteries, both
        CHECK(task->enemyWarshipList.size() == task->enemyWarshipCoordList.size());
        for (const auto& place : task->enemyWarshipCoordList) CHECK(places.insert(place).second);
        CHECK((asked == 0 || !places.empty()));  // those of the tasks before are still there
        CHECK(Tables::Get<LabWeaponAttrCfgData>()->GetCannonBattery(task->enemyCannonBatteryLev));
        CHECK(Tables::Get<LabWeaponAttrCfgData>()->GetMissileBattery(task->enemyMissileBatteryLev));
        CHECK(naval->GetNavalBattleRewardBean(id, level->level, task->id)->taskRewardList.size() == 1);
      }
    }
  }
  // The set drops repeats, so nine different types must each occur in some level.
  CHECK(types.size() == 9);
}
