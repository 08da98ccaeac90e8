#include "profiles/EquipmentProfile.h"

#include "engine/type/Log.h"

const EquipmentRecords& EquipmentProfile::GetEquipmentRecordDic() const {
  NotBuilt("EquipmentProfile.GetEquipmentRecordDic");
  return _records;
}
void EquipmentProfile::LoadProfile(const std::string&) { NotBuilt("EquipmentProfile.LoadProfile"); }
EquipmentRecordItem EquipmentProfile::GetEquipmentRecordItem(int, int) const {
  return NotBuilt("EquipmentProfile.GetEquipmentRecordItem");
}
