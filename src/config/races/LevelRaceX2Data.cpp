/*
 * Finds a level of a race by number and writes races and levels as text.
 */
#include "config/races/LevelRaceX2Data.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"

Ref<LevelRaceX2LevelData> LevelRaceX2Data::GetLevelData(int level) const {
  // Levels count from 1 and the list from 0, so level 3 is at index 2. Level 0 or one past the
  // last is logged and gives null, which callers must check.
  if (level >= 1 && level <= TotalLevelCnt()) return levelDataList[level - 1];
  Log::Error("level 关卡不存在 : " + std::to_string(level));
  return nullptr;
}

std::string LevelRaceX2Data::ToString() const {
  return Format("[LevelRaceX2Data: raceType={0}, isOpen={1}, levelDataList={2}]", raceType, isOpen,
                Json::Write(ToValue(levelDataList)));
}
std::string LevelRaceX2LevelData::ToString() const {
  // Numbered placeholders follow the argument order below.
  return Format(
      "[LevelRaceX2LevelData: time={0}, targetScore={1}, aiAmt={2}, scoreProb={3}, minSI={4}, maxSI={5}, aiID={6}, "
      "aiMaxScore={7}, diamond={8}, gold={9}, powerFragment={10}, powerShard={11}, powerCrystal={12}]",
      time, targetScore, aiAmt, scoreProb, minSI, maxSI, aiID, aiMaxScore, diamond, gold, powerFragment, powerShard,
      powerCrystal);
}
