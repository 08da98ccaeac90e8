/*
 * Loads the periods for gift codes and finds one by time or by id. Each period takes its basic
 * fields through Read, and the loader adds the reward from "rwd". Both searches work on the same
 * list.
 */
#include "activities/data/events/GiftCodeExchangeCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"
#include "engine/text/Text.h"

std::string GiftCodeExchangePeriod::ToString() const {
  return Format("[GiftCodeExchangePeriod: id={0}, tag={1}, startTime={2}, endTime={3}, reward={4}]", id, tag, startTime,
                endTime, reward);
}

void GiftCodeExchangeCfgData::LoadConfig() {
  // A reload replaces the periods instead of adding them a second time.
  allItems.clear();
  CfgRows("giftCodeExchange").EachItem([&](const Value& row) {
    const auto period = New<GiftCodeExchangePeriod>();
    period->Read(row);
    CfgFields(row).Read("rwd", period->reward);
    allItems.push_back(period);
  });
}

Ref<GiftCodeExchangePeriod> GiftCodeExchangeCfgData::GetActivePeriod(DateTime dateTime) const {
  return Tarn::FindActivePeriod(allItems, dateTime);
}
Ref<GiftCodeExchangePeriod> GiftCodeExchangeCfgData::GetPeriod(int id) const {
  return FindRow(allItems, &GiftCodeExchangePeriod::id, id);
}
