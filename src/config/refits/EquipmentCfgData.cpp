/*
 * Loads three sections of one file: highest stars, highest levels and prices. The level lookup
 * depends on the star table to limit its key, and prices are scaled by the plane that they are
 * asked for.
 */
#include "config/refits/EquipmentCfgData.h"

#include "config/CfgDataCollection.h"
#include "config/CfgRows.h"
#include "config/planes/PlaneEtcInfoCfgData.h"

void EquipmentCfgData::LoadConfig() {
  _maxStarDic.clear();
  _maxLevelDic.clear();
  _equipmentPriceDic.clear();
  const CfgRows file("equipment");
  file.Section("maxStar").Each<int>([&](int id, const Value& star) { _maxStarDic[id] = FromValue<int>(star); });
  // Here `star` is the packed key, equipment * 100 + star.
  file.Section("maxLev").Each<int>([&](int star, const Value& level) { _maxLevelDic[star] = FromValue<int>(level); });
  file.Section("price").Each<int>(
      [&](int cell, const Value& cost) { _equipmentPriceDic[cell] = ResCost(cost.Text()); });
}

static int Find(const std::map<int, int>& map, int key) {
  const auto found = map.find(key);
  return found == map.end() ? 0 : found->second;
}
int EquipmentCfgData::GetMaxStar(int equipId) const { return Find(_maxStarDic, equipId); }
int EquipmentCfgData::GetMaxLevel(int equipId, int star) const {
  // With a highest star of 5, equipment 3 at star 9 reads key 305, and star 0 reads 301. Unknown
  // equipment has a highest star of 0, which wins over the lower bound of 1.
  return Find(_maxLevelDic, equipId * 100 + std::min(std::max(star, 1), GetMaxStar(equipId)));
}
std::optional<ResCost> EquipmentCfgData::GetEquipmentPrice(int planeId, int equipId, int star, int level) const {
  const auto price = _equipmentPriceDic.find(equipId * 10000 + star * 100 + level);
  if (price == _equipmentPriceDic.end()) return {};
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  // For an unknown plane the price stays as it is in the table.
  return plane ? price->second.Times(plane->EquipPriceMult) : price->second;
}
