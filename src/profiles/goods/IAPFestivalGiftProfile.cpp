/*
 * Remembers the packs bought in one festival's sale: Load merges counts into the map, and CanBuy
 * reads it.
 */
#include "profiles/goods/IAPFestivalGiftProfile.h"

#include "core/data/Find.h"
#include "engine/asset/Json.h"

void IAPFestivalGiftProfile::Load(const std::string& jsonContent) {
  const Value sale = Json::Parse(jsonContent);
  const int festivalId = sale.Entries().GetInt("id", _festivalId);
  // A new festival id empties the counts; with the same id, or none, they stay.
  if (std::exchange(_festivalId, festivalId) != festivalId) _bought.clear();
  for (const auto& [index, count] : sale["record"].Entries()) _bought[index.Text] = count.To(0);
}

bool IAPFestivalGiftProfile::CanBuy(int id, const std::string& index) const {
  return id != _festivalId || Find(_bought, index) != 1;
}
