/*
 * Loads the planes offered for real money and finds the one on offer at a given time or right now.
 * When offers overlap, the one that comes first in the file wins.
 */
#include "config/events/FestivalPlaneIapPackData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/time/TimeManager.h"

void FestivalPlaneIapPackData::LoadConfig() {
  _packs.clear();
  CfgRows("festivalPlaneIapPack").EachItem([&](const Value& row) {
    auto pack = New<FestivalPlaneIapPackItem>();
    const CfgFields fields(row);
    fields.Read("productId", pack->productId)
        .Read("plane", pack->plane)
        .Read("bp", pack->bp)
        .Read("extra", pack->extra)
        .Read("scale", pack->scale);
    pack->startTime = fields.NeedDate("date");
    // Without "sustain" the end equals the start, and such a pack is never active, because the
    // search leaves out both ends. A value of 48 keeps it open for two days.
    pack->endTime = pack->startTime.AddHours(DataUtil::TryGetDouble(row, "sustain", 0));
    _packs.push_back(std::move(pack));
  });
}

Ref<FestivalPlaneIapPackItem> FestivalPlaneIapPackData::GetActiveFestivalPlaneIapPackItem(DateTime dateTime) const {
  const auto pack = std::ranges::find_if(
      _packs, [=](const auto& row) { return row->startTime < dateTime && dateTime < row->endTime; });
  return pack == _packs.end() ? nullptr : *pack;
}
Ref<FestivalPlaneIapPackItem> FestivalPlaneIapPackData::GetCurrentPushPack() const {
  return GetActiveFestivalPlaneIapPackItem(Tarn::TimeManager::Inst()->ClientTrustyNowTime());
}
