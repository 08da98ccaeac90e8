/*
 * Puts a race level into one line of text, with its plane list as JSON.
 */
#include "config/races/LevelRaceData.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"

std::string LevelRaceData::ToString() const {
  // The placeholders are numbered, so the arguments must keep this order.
  return Format(
      "[LevelRaceData: raceType={0}, level={1}, diamond={2}, gold={3}, powerFragment={4}, powerShard={5}, "
      "powerCrystal={6}, npcLimit={7}, time={8}, planeList={9}]",
      RaceType, Level, Diamond, Gold, PowerFragment, PowerShard, PowerCrystal, NpcLimit, Time,
      Json::Write(ToValue(PlaneList)));
}
