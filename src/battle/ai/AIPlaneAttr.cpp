/*
 * Picks one of an NPC's planes and writes its fields as one line of text, the list and the
 * attributes as JSON.
 */
#include "battle/ai/AIPlaneAttr.h"

#include "engine/asset/Json.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"

int AIPlaneAttr::GetPlaneId() const {
  // A single plane needs no random draw. With an empty list `at` throws, whatever the index.
  return PlaneIdList.size() == 1 ? PlaneIdList[0]
                                 : PlaneIdList.at(Random::Range(0, static_cast<int>(PlaneIdList.size())));
}

std::string AIPlaneAttr::ToString() const {
  return Format(
      "[AIPlaneAttr: MissileID={0}, CannonID={1}, MissileGrID={2}, DecoyID={3}, CoatID={4}, CombatPower1={5}, "
      "CombatPower2={6}, PlaneIdList={7}, Attr={8}]",
      MissileID, CannonID, MissileGrID, DecoyID, CoatID, CombatPower1, CombatPower2, Json::Write(ToValue(PlaneIdList)),
      Json::Write(ToValue(Attr)));
}
