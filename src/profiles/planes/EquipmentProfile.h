#pragma once
#include "config/refits/EquipmentRecordItem.h"
#include "engine/type/Func.h"
#include "server/player/JsonProfile.h"

enum class EquipmentType;

/// The equipment of the player's planes.
class EquipmentProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "Equipment";

  const EquipmentRecords& GetEquipmentRecordDic() const { return _records; }
  EquipmentRecordItem GetEquipmentRecordItem(int planeId, int equipId) const;
  /// As it would be when all of this plane's is complete.
  static EquipmentRecords GetFullEquipmentRecord(int planeId);
  /// On any of his planes.
  int GetOwnedEquipmentMaxStar(EquipmentType equipType) const;

  /// One step on: the next level, or the next star after the last one. The price has been taken, and the step shows at
  /// once; the callback runs when the server agrees.
  void UpgradeEquipment(int planeId, int equipId, const Action<>& callback);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  EquipmentRecords _records;
};
