/*
 * Adds the reward to the shared period fields of a gift code activity, and prints such a period as
 * text for people to read.
 */
#include "config/events/GiftCodeExchangeCfgData.h"

#include "config/CfgFields.h"
#include "engine/text/Text.h"

void GiftCodeExchangePeriod::Read(const Value& row) {
  BasicOACfgPeriod::Read(row);
  CfgFields(row).Read("rwd", reward);
}

std::string GiftCodeExchangePeriod::ToString() const {
  return Format("[GiftCodeExchangePeriod: id={0}, tag={1}, startTime={2}, endTime={3}, reward={4}]", id, tag, startTime,
                endTime, reward);
}
