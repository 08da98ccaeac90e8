#pragma once
#include "engine/type/Object.h"
#include "profiles/EquipmentRecordItem.h"

/// The equipment of the player's planes.
class EquipmentProfile : public Object {
 public:
  const EquipmentRecords& GetEquipmentRecordDic() const;

 private:
  EquipmentRecords _records;
};
