/*
 * Sums one attribute over the four equipment places of a plane. For each place it finds the
 * player's record, then asks the table for the total at that star and level.
 */
#include "config/refits/EquipmentAttrWrapper.h"

#include "config/CfgDataUtils.h"
#include "config/refits/EquipmentAttrCfgData.h"

float EquipmentAttrWrapper::GetEquipmentAttrValue(int planeId, ParameterType pType,
                                                  const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData) const {
  using enum EquipmentType;
  float sum = 0;
  for (const EquipmentType place : {Airfoil, Armor, Engine, Radar}) {
    const int id = CfgDataUtils::EquipmentType2Id(place);
    const auto record = _equipment.find(std::to_string(planeId) + "@" + std::to_string(id));
    // A place without a record adds nothing.
    if (record == _equipment.end()) continue;
    const auto [star, level] = record->second;
    sum += AttrOrDefault(equipmentAttrCfgData->GetEquipmentTotalAttr(id, star, level), pType);
  }
  return sum;
}
