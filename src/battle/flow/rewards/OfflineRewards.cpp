/*
 * Turns the record of an offline battle into a dictionary of amounts. Calc first pays for the
 * planes that were shot down, then finds the record's class by dynamic casts and hands the same
 * dictionary to the one function for that class. These functions change nothing but the
 * dictionary; they take prices from the config tables and earlier achievements from the player.
 * The kills have to be counted first, because the extra bonus of a race multiplies sums that are
 * already there.
 */
#include "battle/flow/rewards/OfflineRewards.h"

#include <cmath>

#include "battle/ai/AIPlaneBonusCfgData.h"
#include "battle/flow/rewards/BattleResultCalcSimulator.h"
#include "battle/flow/status/BattleStatus_Career.h"
#include "battle/flow/status/BattleStatus_LevelRace.h"
#include "battle/flow/status/BattleStatus_NavalBattle.h"
#include "battle/flow/status/BattleStatus_Survival.h"
#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/CareerRewardCfgData.h"
#include "config/modes/CoModeCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/SurvivalModeCfgData.h"
#include "config/races/LevelRaceCfgData.h"
#include "config/races/LevelRaceExtraBonusCfgData.h"
#include "config/races/LevelRaceX2CfgData.h"
#include "core/math/RandomGen.h"
#include "engine/type/FindItem.h"
#include "profiles/records/NavalBattleProfile.h"

using Simulator = BattleResultCalcSimulator;

namespace {

// An absent key reads as 0, so adding 0 creates it without touching an amount that is already
// there.
void Add(Dictionary& result, const char* key, int amount) { result.Set(key, result.GetInt(key) + amount); }

// ---------------------------------------------------------------- survival

void AddWaves(Dictionary& result, const BattleStatus_Survival& status, const RewardedPlayer& player) {
  const auto table = CfgDataCollection::Get<SurvivalModeCfgData>();
  result.Set("wave", status.wave);
  result.Set("diamond", 0);
  // Waves beyond the table pay nothing, although "wave" still reports the full number: with 50
  // waves in the table and 53 reached, the loop ends at 50.
  for (int number = 1; number <= std::min(status.wave, table->MaxWave()); number++) {
    const auto wave = table->GetWaveData(number);
    Add(result, "gold", wave->Gold);
    Add(result, "exp", wave->Exp);
    // Gold and experience come again in every battle, diamonds only past the old record: with a
    // record of 5 and 7 waves now, just waves 6 and 7 add diamonds.
    if (number > player.SurvivalMaxWave) Add(result, "diamond", wave->Diamond);
  }
  Simulator::CalcRewardPowerCrystal_WithSeed(result, status.gameMode, status.wave, player, player.RandomSeed);
}

// ---------------------------------------------------------------- the career

bool IsMet(const CareerSubtask& task, const BattleStatus_Career& status) {
  const int arg = task.TaskArg;
  switch (task.TaskType) {
    case CareerSubtaskType::Victory:
      return status.gameResult == GameResult::Win;
    case CareerSubtaskType::TimeLimit:
      return status.gameTime <= arg;
    // BattleStatusMgr::FinishBattle rounds the time up to a whole number. With a limit of 60, 59.2
    // counts as 60 and passes, while 60.1 counts as 61 and fails.
    case CareerSubtaskType::HpLimit:
      return status.hpRemainRate >= static_cast<float>(arg) * 0.01f;
    case CareerSubtaskType::KillNum:
      return status.GetKillNpcCount() >= arg;
    case CareerSubtaskType::HitRate:
      return status.cannonHitRate * 100 >= static_cast<float>(arg);
    case CareerSubtaskType::Rank:
      return status.rank <= arg;
    // An unknown type of task is never met, so it also blocks the stars behind it.
    default:
      return false;
  }
}
/// A star only counts if the player has all before it, too.
int CountStars(const BattleStatus_Career& status) {
  const auto task = CfgDataCollection::Get<CareerCfgData>()->GetCareerTask(status.gameMode, status.missionID);
  if (!task) return 0;
  // The distance to the first missed task is the number of stars. With the first and third of
  // three tasks met, the search stops at the second and gives 1; with none missed, it gives the
  // length of the list.
  const auto missed =
      std::ranges::find_if_not(task->TaskList, [&](const CareerSubtask& subtask) { return IsMet(subtask, status); });
  return static_cast<int>(missed - task->TaskList.begin());
}

void AddStars(Dictionary& result, const BattleStatus_Career& status, const RewardedPlayer& player) {
  const bool won = status.gameResult == GameResult::Win;
  const GameMode mode = status.gameMode;
  const int mission = status.missionID;
  const auto cannons = CfgDataCollection::Get<CoModeCfgData>()->GetCOWaveData(mission);
  if (mode == GameMode::CANNON_ONLY && won && cannons) {
    Add(result, "exp", cannons->Exp);
    Add(result, "gold", cannons->Gold);
  }

  const int newStar = CountStars(status), oldStar = player.Stars(mode, mission);
  result.Set("newStar", newStar);
  result.Set("oldStar", oldStar);
  static constexpr const char* kCrystals[] = {"powerFragment", "powerShard", "powerCrystal"};
  // Has to precede the loop, since it overwrites what the keys hold.
  for (const char* crystal : kCrystals) result.Set(crystal, 0);
  const auto rewards = CfgDataCollection::Get<CareerRewardCfgData>();
  for (int star = 1; star <= newStar; star++) {
    Add(result, "exp", rewards->GetRewardExp(mode, mission, star));
    Add(result, "gold", rewards->GetRewardGold(mode, mission, star));
    const bool isFirst = star > oldStar;
    // Gold and experience are paid for each star every time, crystals only for a star that is new.
    // The star picks the kind: going from 1 star to 3 gives "powerShard" for the second and
    // "powerCrystal" for the third. The check against 3 keeps the index inside the array.
    if (isFirst && star <= 3) Add(result, kCrystals[star - 1], rewards->GetRewardCrystal(mode, mission, star));
  }
  // Some tasks can be met in a lost battle, so stars do not imply a victory and it is checked
  // separately.
  if (won) Simulator::CalcRewardPowerCrystal_WithSeed(result, mode, mission, player, player.RandomSeed);
}

// ---------------------------------------------------------------- races

/// One of the amounts grows, the same one for the same seed.
void AddExtraBonus(Dictionary& result, int seed) {
  Tarn::RandomGen random(seed);
  // Keeps the last two digits as hundredths: 1237 gives 0.37.
  const float drawn = static_cast<float>(random.GetNext() % 100) * 0.01f;
  const auto bonus = CfgDataCollection::Get<LevelRaceExtraBonusCfgData>()->GetRandomExtraBonus(drawn);
  if (!bonus || !result.Has(bonus->res)) return;
  const int amount = result.GetInt(bonus->res);
  // The growth is rounded down: 150 with a rate of 0.25 grows by 37 to 187.
  result.Set(bonus->res, amount + static_cast<int>(std::floor(static_cast<float>(amount) * bonus->rate)));
}

void AddRace(Dictionary& result, const BattleStatus_LevelRace& status) {
  int gold = 0, diamond = 0, fragments = 0, shards = 0, crystals = 0;
  if (status.gameResult != GameResult::Win) {
    // only the kills count
  } else if (status.gameMode == GameMode::LEVEL_RACE) {
    const auto level = CfgDataCollection::Get<LevelRaceCfgData>()->GetLevelRaceData(status.raceType, status.missionID);
    if (level) {
      gold = level->Gold, diamond = level->Diamond;
      fragments = level->PowerFragment, shards = level->PowerShard, crystals = level->PowerCrystal;
    }
  } else {
    const auto race = CfgDataCollection::Get<LevelRaceX2CfgData>()->GetLevelRaceX2Data(status.raceType);
    const auto level = race ? race->GetLevelData(status.missionID) : nullptr;
    if (level) {
      gold = level->gold, diamond = level->diamond;
      fragments = level->powerFragment, shards = level->powerShard, crystals = level->powerCrystal;
    }
  }
  Add(result, "gold", gold);
  result.Set("diamond", diamond);
  result.Set("powerFragment", fragments);
  result.Set("powerShard", shards);
  result.Set("powerCrystal", crystals);
  // Comes last because the bonus is a share of what the result holds by now, including gold and
  // experience for kills. It is drawn after a lost race, too; an amount of 0 stays 0.
  AddExtraBonus(result, status.seed);
}

// ---------------------------------------------------------------- warships

void AddNavalTasks(Dictionary& result, const BattleStatus_NavalBattle& status, const RewardedPlayer& player) {
  const auto table = CfgDataCollection::Get<NavalBattleCfgData>();
  const int mission = status.missionID, level = status.mLev;
  const auto rewards = [&](int task) { return table->GetNavalBattleRewardBean(mission, level, task); };
  // Batteries pay experience whether or not their task was completed, and again in each battle.
  for (const int task : status.cbAtTask) Add(result, "exp", rewards(task)->cannonBatteryExp);
  for (const int task : status.mbAtTask) Add(result, "exp", rewards(task)->missileBatteryExp);

  // In the order of NavalBattleTaskRewardType.
  static constexpr const char* kResources[] = {"exp", "gold", "powerFragment", "powerShard", "powerCrystal"};
  // Makes sure that all five keys exist. Setting them to 0 instead would wipe out what kills and
  // batteries have brought.
  for (const char* resource : kResources) Add(result, resource, 0);
  // Leaves the tasks completed now but not before: a mask of 7 now and 3 before gives 4, which is
  // task 3.
  const int newMask = status.taskMask & ~player.NavalTasks(mission, level);
  const auto bean = table->GetNavalBattleLevelBean(mission, level);
  for (const int task : NavalBattleProfile::CalcTaskFromMask(newMask)) {
    const NavalBattleTaskReward reward = rewards(task)->GetMajorReward();
    // A task beyond the level's list pays nothing, and neither does any task if the level has no
    // entry.
    const bool exists = bean && task <= static_cast<int>(bean->subtaskList.size());
    const auto resource = FindItem(kResources, reward.rewardType);
    if (exists && resource) Add(result, *resource, reward.rewardAmount);
  }
  result.Set("passTaskMask", status.taskMask);
  result.Set("newPassTaskMask", newMask);
}

}  // namespace

Dictionary OfflineRewards::Calc(const BattleStatus_Offline& status, const RewardedPlayer& player) {
  Dictionary result{{"gold", 0}, {"exp", 0}};
  const auto bonuses = CfgDataCollection::Get<AIPlaneBonusCfgData>();
  for (const int aiID : status.npcPlaneList) {
    Add(result, "gold", bonuses->GetBonusGold(aiID));
    Add(result, "exp", bonuses->GetBonusExp(aiID));
  }
  // All other modes only pay for what was shot down.
  if (const auto* const survival = dynamic_cast<const BattleStatus_Survival*>(&status)) {
    AddWaves(result, *survival, player);
  } else if (const auto* const career = dynamic_cast<const BattleStatus_Career*>(&status)) {
    AddStars(result, *career, player);
  } else if (const auto* const race = dynamic_cast<const BattleStatus_LevelRace*>(&status)) {
    AddRace(result, *race);
  } else if (const auto* const naval = dynamic_cast<const BattleStatus_NavalBattle*>(&status)) {
    AddNavalTasks(result, *naval, player);
  }
  return result;
}
