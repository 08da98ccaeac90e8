/*
 * Keeps star and level of each piece of equipment in one flat map, whose keys join plane and
 * equipment as "101@2". `Load` fills it from the server's nested text, and `UpgradeEquipment`
 * moves one entry on before the server has agreed.
 */
#include "profiles/planes/EquipmentProfile.h"

#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/refits/EquipmentCfgData.h"
#include "core/data/Find.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/player/GameWatchdog.h"

// The "@" belongs to the ending: without it, a search for equipment 5 would also find 15.
static std::string EndingOf(int equipId) { return "@" + std::to_string(equipId); }
static std::string KeyOf(int planeId, int equipId) { return std::to_string(planeId) + EndingOf(equipId); }

void EquipmentProfile::Load(const std::string& jsonContent) {
  _records.clear();
  for (const auto& [planeId, equipment] : ReadNumbered<Dictionary>(Json::Parse(jsonContent))) {
    for (const auto& [equipId, item] : ReadNumbered<Dictionary>(equipment)) {
      _records[KeyOf(planeId, equipId)] = {item.GetInt("star"), item.GetInt("lev")};
    }
  }
}

EquipmentRecordItem EquipmentProfile::GetEquipmentRecordItem(int planeId, int equipId) const {
  return Find(_records, KeyOf(planeId, equipId));
}

EquipmentRecords EquipmentProfile::GetFullEquipmentRecord(int planeId) {
  const auto& limits = CfgDataCollection::Get<EquipmentCfgData>();
  EquipmentRecords records;
  for (const auto type : {EquipmentType::Engine, EquipmentType::Airfoil, EquipmentType::Armor, EquipmentType::Radar}) {
    const int equipId = CfgDataUtils::EquipmentType2Id(type), star = limits->GetMaxStar(equipId);
    // The highest level depends on the star, so the star has to be found first.
    records[KeyOf(planeId, equipId)] = {star, limits->GetMaxLevel(equipId, star)};
  }
  return records;
}

int EquipmentProfile::GetOwnedEquipmentMaxStar(EquipmentType equipType) const {
  const std::string ending = EndingOf(CfgDataUtils::EquipmentType2Id(equipType));
  int highest = 0;
  for (const auto& [key, item] : _records) {
    if (key.ends_with(ending)) highest = std::max(highest, item.star);
  }
  return highest;
}

void EquipmentProfile::UpgradeEquipment(int planeId, int equipId, const Action<>& callback) {
  const auto& limits = CfgDataCollection::Get<EquipmentCfgData>();
  const EquipmentRecordItem own = GetEquipmentRecordItem(planeId, equipId);
  // Without a star, the first step leads to star 1 at level 0. If star 2 ends at level 5, then
  // star 2 level 4 becomes level 5, and the step after that is star 3 level 0.
  const bool isNextStar = own.star < 1 || own.level >= limits->GetMaxLevel(equipId, own.star);
  // Nothing is left to upgrade: the price goes back, and the callback does not run.
  if (isNextStar && own.star >= limits->GetMaxStar(equipId)) return ResHelper::GiveBack();

  // Must come before the request, which restores this profile if the call fails.
  _records[KeyOf(planeId, equipId)] =
      isNextStar ? EquipmentRecordItem{own.star + 1, 0} : EquipmentRecordItem{own.star, own.level + 1};
  GameWatchdog::RefreshAchievementDelay(Clock::Frame());
  const auto call = ResHelper::RequestPurchase("UpgradeEquipment", {planeId, equipId}, Ref(this));
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) { callback(); });
}
