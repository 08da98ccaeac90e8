#pragma once
#include "config/ParameterType.h"
#include "config/refits/EquipmentRecordItem.h"
#include "engine/type/Object.h"

class EquipmentAttrCfgData;

/// What a player's equipment adds to his planes.
class EquipmentAttrWrapper : public Object {
 public:
  /// Reads the records whenever it is asked, so they have to stay.
  explicit EquipmentAttrWrapper(const EquipmentRecords& equipment) : _equipment(equipment) {}
  explicit EquipmentAttrWrapper(EquipmentRecords&&) = delete;

  float GetEquipmentAttrValue(int planeId, ParameterType pType,
                              const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData) const;

 private:
  const EquipmentRecords& _equipment;
};
