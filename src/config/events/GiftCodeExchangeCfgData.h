#pragma once
#include "config/events/PeriodCfgData.h"

/// A time in which players can redeem gift codes, all for the same reward.
class GiftCodeExchangePeriod : public Tarn::BasicOACfgPeriod {
 public:
  static constexpr const char* File = "giftCodeExchange";

  std::string reward;  // "gold:100,keyC:1"

  void Read(const Value& row);
  std::string ToString() const;
};

/// When there is something for gift codes.
class GiftCodeExchangeCfgData : public PeriodCfgData<GiftCodeExchangePeriod> {};
