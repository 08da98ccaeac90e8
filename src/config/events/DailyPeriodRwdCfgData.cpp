/*
 * Loads the daily hours with gifts and finds the ones that run at a given time by comparing the
 * seconds since midnight with each start and length.
 */
#include "config/events/DailyPeriodRwdCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"
#include "core/time/TimeManager.h"

double DailyPeriodRwdCfgItem::SecondsSinceStart(DateTime dateTime) const {
  return std::floor(dateTime.SecondsSince(Tarn::TimeManager::Get00am(dateTime))) - startOffset;
}

void DailyPeriodRwdCfgData::LoadConfig(const std::optional<std::string>& cfgDataContent) {
  allItems.clear();
  CfgRows(ConfigFileName(), cfgDataContent).EachItem([&](const Value& row) {
    const auto item = New<DailyPeriodRwdCfgItem>();
    const CfgFields fields(row);
    fields.Read("id", item->id).Read("tag", item->tag).Read("rwd", item->reward);
    // A row with a negative id is left out before its hours are even looked up.
    if (item->id < 0) return;
    item->startOffset = DataUtil::Parse<float>(fields.Need("s").Text()) * 3600;
    item->sustain = DataUtil::Parse<float>(fields.Need("h").Text()) * 3600;
    allItems.push_back(item);
  });
}

Ref<DailyPeriodRwdCfgItem> DailyPeriodRwdCfgData::GetActivePeriod(DateTime dateTime) const {
  const auto item = std::ranges::find_if(allItems, [=](const auto& item) {
    const double seconds = item->SecondsSinceStart(dateTime);
    // Whole seconds are compared, without both ends. Hours from 12 that last 2 have a start of
    // 43200 and a length of 7200, so they run from 12:00:01 until just before 14:00:00.
    return seconds > 0 && seconds < item->sustain;
  });
  return item == allItems.end() ? nullptr : *item;
}
Ref<DailyPeriodRwdCfgItem> DailyPeriodRwdCfgData::GetPeriod(int id) const {
  return FindRow(allItems, &DailyPeriodRwdCfgItem::id, id);
}
