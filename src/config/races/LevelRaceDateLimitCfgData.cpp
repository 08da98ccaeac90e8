/*
 * Reads the opening and closing times of both weekly races as seconds since the week began, and
 * tells which race matters now. SecondsOfWeek gives the present on the same scale, so the two can
 * be compared directly.
 */
#include "config/races/LevelRaceDateLimitCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/modes/GameMode.h"
#include "core/time/TimeManager.h"
#include "profiles/records/LevelRaceProfileHelper.h"

using Tarn::TimeManager;

void LevelRaceDateLimitCfgData::Load(const std::string& cfgDataContent) {
  // The zone needs a plain int for the table of pointers; it is moved to the optional only when
  // its row is there. That keeps an offset of 0 apart from no offset.
  int zone = 0;
  const std::map<std::string, int*> offsets = {{"open", &OpenOffsetSeconds},
                                               {"close", &CloseOffsetSeconds},
                                               {"openX2", &OpenOffsetSecondsX2},
                                               {"closeX2", &CloseOffsetSecondsX2},
                                               {"zone", &zone}};
  // Zeroed first, so that a row missing from the new content does not keep its old value.
  for (const auto& [name, seconds] : offsets) *seconds = 0;
  ZoneOffsetSeconds = std::nullopt;
  CfgRows(ConfigFileName(), cfgDataContent).Each<std::string>([&](const std::string& name, const Value& row) {
    const auto offset = offsets.find(name);
    if (offset == offsets.end()) return;
    const auto read = [&](const char* key) { return DataUtil::Parse<int>(CfgFields(row).Need(key).Text()); };
    *offset->second = TimeManager::CalcTotalSeconds(read("days"), read("hours"), read("minutes"));
    if (name == "zone") ZoneOffsetSeconds = zone;
  });
}

double LevelRaceDateLimitCfgData::SecondsOfWeek() const {
  auto clock = TimeManager::Inst()->Player();
  // Only this local clock gets the races' zone.
  if (ZoneOffsetSeconds) clock.Zone = *ZoneOffsetSeconds;
  return clock.Local().SecondsSince(clock.Monday());
}
GameMode LevelRaceDateLimitCfgData::GetCurrentCareLevelRaceMode() const {
  const GameMode open = LevelRaceProfileHelper::GetOpenLevelRaceMode();
  if (open != GameMode::NULL_) return open;
  const double now = SecondsOfWeek();
  // Between the two closing times the X2 race comes next. With closings at 200000 and 500000,
  // second 300000 gives LEVEL_RACE_X2, while 100000 and 500000 give LEVEL_RACE.
  return now > CloseOffsetSeconds && now < CloseOffsetSecondsX2 ? GameMode::LEVEL_RACE_X2 : GameMode::LEVEL_RACE;
}
