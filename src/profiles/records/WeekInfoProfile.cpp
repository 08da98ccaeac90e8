#include "profiles/records/WeekInfoProfile.h"

#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/races/LevelRaceDiffCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Random.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"
#include "profiles/records/LevelRaceProfileHelper.h"
#include "server/calls/Client.h"

using Tarn::TimeManager;

void WeekInfoProfile::Load(const std::string& jsonContent) {
  const Value record = Json::Parse(jsonContent);
  _firstDay = record["day"].Text();
  RandomSeed = record["seed"].IsNone() ? Random::Range(0, 999) : record["seed"].To(0);
}

Ref<LevelRaceDiff> WeekInfoProfile::GetAiDifficult(GameMode levelRaceMode, LevelRaceType raceType) const {
  const auto& difficulties = CfgDataCollection::Get<LevelRaceDiffCfgData>();
  // One number for each race and class, always in this order: so a week stays as it is on every device.
  Random random(static_cast<uint64_t>(RandomSeed));
  for (const GameMode mode : {GameMode::LEVEL_RACE, GameMode::LEVEL_RACE_X2}) {
    for (const LevelRaceType type : LevelRaceProfileHelper::AllTypesArr) {
      const int drawn = random.Next(0, std::numeric_limits<int>::max());
      if (mode == levelRaceMode && type == raceType) return difficulties->GetDiffWithSeed(drawn);
    }
  }
  Log::Error(EnumName(levelRaceMode) + "_" + EnumName(raceType) + " 错误 ");
  return difficulties->GetDiffWithSeed(RandomSeed);
}

void WeekInfoProfile::CheckoutThisWeek() {
  const std::string monday = TimeManager::Inst()->WeekFirstDay().ToString("yyyy-MM-dd");
  if (monday == _firstDay) return;
  _firstDay = monday;
  Client::Tell("WeekRefresh");
}
