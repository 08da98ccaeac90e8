#include "profiles/EquipmentProfile.h"

#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/refits/EquipmentCfgData.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "profiles/ResHelper.h"
#include "server/GameWatchdog.h"

static std::string KeyOf(const std::string& planeId, const std::string& equipId) { return planeId + "@" + equipId; }
static std::string KeyOf(int planeId, int equipId) { return KeyOf(std::to_string(planeId), std::to_string(equipId)); }

void EquipmentProfile::Load(const std::string& jsonContent) {
  _records.clear();
  const Value planes = Json::Parse(jsonContent);
  for (const auto& [planeId, equipment] : planes.Entries()) {
    for (const auto& [equipId, item] : equipment.Entries()) {
      const Dictionary& fields = item.Entries();
      _records[KeyOf(planeId.Text, equipId.Text)] = {fields.GetInt("star"), fields.GetInt("lev")};
    }
  }
}

EquipmentRecordItem EquipmentProfile::GetEquipmentRecordItem(int planeId, int equipId) const {
  const auto item = _records.find(KeyOf(planeId, equipId));
  return item == _records.end() ? EquipmentRecordItem() : item->second;
}

EquipmentRecords EquipmentProfile::GetFullEquipmentRecord(int planeId) {
  const auto& limits = CfgDataCollection::GetEquipmentCfgData();
  EquipmentRecords records;
  for (const auto type : {EquipmentType::Engine, EquipmentType::Airfoil, EquipmentType::Armor, EquipmentType::Radar}) {
    const int equipId = CfgDataUtils::EquipmentType2Id(type), star = limits->GetMaxStar(equipId);
    records[KeyOf(planeId, equipId)] = {star, limits->GetMaxLevel(equipId, star)};
  }
  return records;
}

int EquipmentProfile::GetOwnedEquipmentMaxStar(EquipmentType equipType) const {
  const std::string ending = KeyOf("", std::to_string(CfgDataUtils::EquipmentType2Id(equipType)));
  int highest = 0;
  for (const auto& [key, item] : _records) {
    if (key.ends_with(ending)) highest = std::max(highest, item.star);
  }
  return highest;
}

void EquipmentProfile::UpgradeEquipment(int planeId, int equipId, const Action<>& callback) {
  const auto& limits = CfgDataCollection::GetEquipmentCfgData();
  const EquipmentRecordItem own = GetEquipmentRecordItem(planeId, equipId);
  const bool isNextStar = own.star < 1 || own.level >= limits->GetMaxLevel(equipId, own.star);
  if (isNextStar && own.star >= limits->GetMaxStar(equipId)) return ResHelper::GiveBack();

  _records[KeyOf(planeId, equipId)] =
      isNextStar ? EquipmentRecordItem{own.star + 1, 0} : EquipmentRecordItem{own.star, own.level + 1};
  GameWatchdog::RefreshAchievementDelay(Clock::Frame());
  ResHelper::RequestPurchase("UpgradeEquipment", {planeId, equipId})
      .Then([=, self = Ref(this)](const JsonRPCResult& reply) { reply.Success() ? callback() : self->Restore(); });
}
