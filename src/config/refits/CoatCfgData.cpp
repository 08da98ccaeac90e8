/*
 * Reads the coats into one list in file order and answers all queries by walking it. Which fields
 * a row fills depends on its type, so the type is read before prices and offer times. Lists that
 * are returned share their coat objects with the table.
 */
#include "config/refits/CoatCfgData.h"

#include "config/CfgRows.h"

bool CoatEtcInfo::IsVisiable(DateTime dateTime) const {
  // Both ends belong to the offer: one from 10:00 to 12:00 still shows at 12:00 sharp. The other
  // types never look at the times.
  return coatType != CoatType::Exclusive || (startTime <= dateTime && dateTime <= endTime);
}

void CoatCfgData::LoadConfig() {
  _allCoats.clear();
  CfgRows("coatEtc").Each<int>([&](int id, const Value& row) {
    const auto number = [&](std::string_view key) { return DataUtil::TryGetInt(row, key, 0); };
    auto coat = New<CoatEtcInfo>(id);
    coat->plane = number("plane");
    coat->coatType = DataUtil::TryGetEnum<CoatType>(row, "typ");
    // Coats that are not for sale keep an empty price type and zero prices, even if their row has
    // values there.
    if (coat->coatType == CoatType::ForSale) {
      coat->priceType = DataUtil::TryGetString(row, "priTyp", "");
      coat->priceValue = number("priVal");
      coat->salePrice = number("salPri");
      coat->giftPrice = number("gifPri");
    }
    const std::string start = coat->coatType == CoatType::Exclusive ? DataUtil::TryGetString(row, "s", "") : "";
    if (!start.empty()) {
      coat->startTime = DateTime::Parse(start);
      // The row gives a length in hours, not an end: a start of 10:00 with "h" 1.5 ends at 11:30.
      coat->endTime = coat->startTime.AddHours(DataUtil::TryGetFloat(row, "h", 0));
    }
    _allCoats.push_back(std::move(coat));
  });
}

static CoatCfgData::Rows Select(const CoatCfgData::Rows& all, const auto& fits) {
  CoatCfgData::Rows rows;
  std::ranges::copy_if(all, std::back_inserter(rows), fits);
  return rows;
}
Ref<CoatEtcInfo> CoatCfgData::GetCoatEtcInfo(int coatId) const {
  const auto coat = std::ranges::find(_allCoats, coatId, [](const auto& row) { return row->id; });
  return coat == _allCoats.end() ? nullptr : *coat;
}
int CoatCfgData::GetDefaultCoat(int planeId) const {
  // The first fitting row in file order wins if a plane has several such coats.
  const auto coat = std::ranges::find_if(_allCoats, [&](const auto& row) {
    return row->coatType == CoatType::FromBeginning && row->IsSuitPlane(planeId);
  });
  return coat == _allCoats.end() ? 0 : (*coat)->id;
}
CoatCfgData::Rows CoatCfgData::GetSuitCoatList(int planeId) const {
  return Select(_allCoats, [&](const auto& row) { return row->IsSuitPlane(planeId); });
}
CoatCfgData::Rows CoatCfgData::GetCoatEtcInfoByType(CoatType coatType) const {
  return Select(_allCoats, [&](const auto& row) { return row->coatType == coatType; });
}
bool CoatCfgData::IsSuitCoat(int planeId, int coatId) const {
  return std::ranges::any_of(_allCoats,
                             [&](const auto& row) { return row->id == coatId && row->IsSuitPlane(planeId); });
}
