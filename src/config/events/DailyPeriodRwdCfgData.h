#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"

class DateTime;

/// Some hours of each day in which the player gets a gift. Times are in seconds.
class DailyPeriodRwdCfgItem : public Object {
 public:
  int id = 0;
  std::string tag;
  float startOffset = 0;  // since midnight
  float sustain = 0;
  std::string reward;  // "gold:100"

  /// Seconds since the hours have begun on this day; negative before.
  double SecondsSinceStart(DateTime dateTime) const;
};

/// The hours with gifts.
class DailyPeriodRwdCfgData : public ITextCfgData {
 public:
  std::string ConfigFileName() const override { return "dailyPeriodRwd"; }
  using ITextCfgData::LoadConfig;
  void LoadConfig(const std::optional<std::string>& cfgDataContent) override;

  /// The hours that run at this time. None outside of them, and in their first and last second.
  Ref<DailyPeriodRwdCfgItem> GetActivePeriod(DateTime dateTime) const;
  /// None when there are no hours with this id.
  Ref<DailyPeriodRwdCfgItem> GetPeriod(int id) const;
  const std::vector<Ref<DailyPeriodRwdCfgItem>>& GetAllPeriod() const { return allItems; }

 private:
  std::vector<Ref<DailyPeriodRwdCfgItem>> allItems;
};
