/*
 * Turns an NPC's level or the week's race difficulty into the additions and factors that
 * `PropertyCfg` applies to its row; fields that are not set leave that row unchanged.
 */
#include "battle/units/stats/NpcScale.h"

#include "battle/ai/AIPlaneAttr.h"
#include "config/races/LevelRaceDiff.h"

using enum ParameterType;

NpcScale NpcScale::OfLevel(int level, PlaneNature nature) {
  const auto n = static_cast<float>(level);
  switch (nature) {
    case PlaneNature::Agility:
      return {.Agility = n * 0.02f};
    case PlaneNature::Defense:
      return {.Armor = n * 0.05f};
    case PlaneNature::Attack:
      return {.CannonDamage = n * 0.1f, .MissileDamage = n * 0.75f};
    case PlaneNature::Blance:
      break;
  }
  return {};
}

NpcScale NpcScale::OfLevelRace(const AIPlaneAttr& npc, const LevelRaceDiff& difficulty) {
  const auto more = [&](ParameterType type) { return difficulty.GetAttrValueOrDefault(type); };
  // `Speed` and `Trace` get 1 added because they multiply. A damage share becomes an amount: 40
  // damage and 0.5 add 20.
  return {.Agility = more(agility),
          .Armor = more(armor),
          .Speed = more(planeSpeed) + 1,
          .Trace = more(missileTraceAngle) + 1,
          .CannonDamage = npc.GetAttrValueOrDefault(cannonDamage) * more(cannonDamage),
          .MissileDamage = npc.GetAttrValueOrDefault(missileDamage) * more(missileDamage)};
}
