/*
 * Reads the holiday offers into a list and finds the first one whose time span holds a given
 * moment, which is the current time for IsFestival and GetActiveFestivalGift.
 */
#include "platform/IAPFestivalGiftCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/time/TimeManager.h"

namespace Tarn {

void IAPFestivalGiftCfgData::LoadConfig() {
  // Cleared before the rows are checked, so a failed load leaves no offers.
  iapFestivalGift.clear();
  const CfgRows rows("iapFestivalGift");
  if (!rows) return;
  rows.EachGood<int>([&](int id, const Value& row) {
    const auto gift = New<FestivalGift>();
    const CfgFields fields(row);
    gift->id = id;
    gift->tag = fields.Need("tag").Text();
    gift->startTime = fields.NeedDate("s");
    gift->duration = fields.Need("h").To<double>().value();
    gift->IAPPrimaryKey = fields.Need("g").Text();
    iapFestivalGift.push_back(gift);
  });
}

bool IAPFestivalGiftCfgData::IsFestival() const { return GetActiveFestivalGift() != nullptr; }
Ref<FestivalGift> IAPFestivalGiftCfgData::GetActiveFestivalGift() const {
  return GetFestivalGift(TimeManager::Inst()->ClientTrustyNowTime());
}
Ref<FestivalGift> IAPFestivalGiftCfgData::GetFestivalGift(DateTime time) const {
  // The end is excluded: if one offer ends at 12:00 and the next starts at 12:00, only the next
  // matches then. When offers overlap, the earlier in the list wins.
  const auto gift = std::ranges::find_if(
      iapFestivalGift, [&](const auto& gift) { return gift->startTime <= time && time < gift->EndTime(); });
  return gift == iapFestivalGift.end() ? nullptr : *gift;
}

}  // namespace Tarn
