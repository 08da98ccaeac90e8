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
  /// The record of a plane whose equipment is complete.
  static EquipmentRecords GetFullEquipmentRecord(int planeId);
  /// The highest star on any of the player's planes.
  int GetOwnedEquipmentMaxStar(EquipmentType equipType) const;

  /// Takes the equipment one step on: to the next level, or to the next star after the last level. Call it when the
  /// price has been taken. The step shows at once; the callback runs when the server agrees.
  void UpgradeEquipment(int planeId, int equipId, const Action<>& callback);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  EquipmentRecords _records;
};
