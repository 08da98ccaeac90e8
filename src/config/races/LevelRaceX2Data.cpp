#include "config/races/LevelRaceX2Data.h"

#include "engine/type/Log.h"

Ref<LevelRaceX2LevelData> LevelRaceX2Data::GetLevelData(int level) const {
  if (level >= 1 && level <= TotalLevelCnt()) return levelDataList[level - 1];
  Log::Error("level 关卡不存在 : " + std::to_string(level));
  return nullptr;
}
