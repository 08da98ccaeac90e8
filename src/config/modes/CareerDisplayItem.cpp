#include "config/modes/CareerDisplayItem.h"

#include "engine/text/Text.h"

std::string CareerDisplayItem::ToString() const {
  return Format("[CareerDisplayItem: mType={0}, missionID={1}, dType={2}, para={3}, terrain={4}, missionIcon={5}]",
                MType, MissionID, DType, Para, Terrain, MissionIcon);
}
