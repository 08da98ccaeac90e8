/*
 * Puts a bonus, with its weight, into text.
 */
#include "config/races/LevelRaceExtraBonus.h"

#include "engine/text/Text.h"

std::string LevelRaceExtraBonus::ToString() const {
  return Format("[LevelRaceExtraBonus: res={0}, rate={1}, prob={2}]", res, rate, prob);
}
