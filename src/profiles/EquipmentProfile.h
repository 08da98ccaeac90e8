#pragma once
#include "engine/type/Object.h"
#include "profiles/EquipmentRecordItem.h"
#include "server/JsonProfile.h"

/// The equipment of the player's planes.
class EquipmentProfile : public Object, public IJsonProfile {
 public:
  void LoadProfile(const std::string& jsonContent) override;
  const EquipmentRecords& GetEquipmentRecordDic() const;
  EquipmentRecordItem GetEquipmentRecordItem(int planeId, int equipId) const;

 private:
  EquipmentRecords _records;
};
