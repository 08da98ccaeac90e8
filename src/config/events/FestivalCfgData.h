#pragma once
#include "config/events/ActivityRes.h"
#include "config/events/PeriodCfgData.h"

// What festivals have besides the tasks of `OARewardTaskCfgData`.

/// Each day on which the player logs in gives the next reward, so he misses none.
class FestivalLoginCfgItem : public Tarn::BasicOACfgPeriod {
 public:
  static constexpr const char* File = "festivalLoginRwd";

  std::vector<std::string> rewardList;  // "gold:100,coinF:5"

  void Read(const Value& row);
};
class FestivalLoginRwdCfgData : public PeriodCfgData<FestivalLoginCfgItem> {
 public:
  Ref<FestivalLoginCfgItem> GetActiveFestival(DateTime dateTime) const { return GetActivePeriod(dateTime); }
  Ref<FestivalLoginCfgItem> GetFestival(int id) const { return GetPeriod(id); }
  const std::vector<Ref<FestivalLoginCfgItem>>& GetAllFestival() const { return GetAllPeriod(); }
};

/// A reward on each day on which the player shares often enough.
class RewardSharePeriod : public Tarn::BasicOACfgPeriod {
 public:
  static constexpr const char* File = "festivalShareRwd";

  int targetCount = 0;
  std::string reward;

  void Read(const Value& row);
};
class FestivalShareCfgData : public PeriodCfgData<RewardSharePeriod> {
 public:
  /// Without the file there is nothing for shares.
  void LoadConfig() override;
};

/// A voucher: takes some items, and gives others.
class FestivalExchangeVoucher : public Object {
 public:
  int voucherId = 0;
  int maxExchangeTimes = 0;  // for each player
  std::vector<ActivityRes> fromRes;
  std::vector<ActivityRes> toRes;
};
class FestivalExchangePeriod : public Tarn::BasicOACfgPeriod {
 public:
  static constexpr const char* File = "festivalExchange";

  std::vector<Ref<FestivalExchangeVoucher>> voucherList;

  void Read(const Value& row);
  /// None when there is no such voucher.
  Ref<FestivalExchangeVoucher> GetFestivalExchangeVoucher(int voucherId) const;
};
class FestivalExchangeCfgData : public PeriodCfgData<FestivalExchangePeriod> {};
