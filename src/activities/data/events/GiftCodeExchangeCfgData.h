#pragma once
#include "activities/data/events/BasicOACfgPeriod.h"
#include "config/ICfgData.h"

/// A time in which players can redeem gift codes, all for the same reward.
class GiftCodeExchangePeriod : public Tarn::BasicOACfgPeriod {
 public:
  std::string reward;  // "gold:100,keyC:1"

  std::string ToString() const;
};

/// When there is something for gift codes.
class GiftCodeExchangeCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// None when there is no such period.
  Ref<GiftCodeExchangePeriod> GetActivePeriod(DateTime dateTime) const;
  Ref<GiftCodeExchangePeriod> GetPeriod(int id) const;
  const std::vector<Ref<GiftCodeExchangePeriod>>& GetAllPeriod() const { return allItems; }

 private:
  std::vector<Ref<GiftCodeExchangePeriod>> allItems;
};
