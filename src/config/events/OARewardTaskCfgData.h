#pragma once
#include "config/ICfgData.h"
#include "config/events/OARewardTaskPeriod.h"

/// The tasks of one activity, period by period.
class OARewardTaskCfgData : public ITextCfgData {
 public:
  std::string ConfigFileName() const override { return _file; }
  using ITextCfgData::LoadConfig;
  void LoadConfig(const std::optional<std::string>& cfgDataContent) override;

  // None when there is no such period.
  Ref<OARewardTaskPeriod> GetActivePeriod(DateTime dateTime) const;
  Ref<OARewardTaskPeriod> GetPeriod(int id) const;
  const std::vector<Ref<OARewardTaskPeriod>>& GetAllPeriod() const { return _periods; }

 protected:
  explicit OARewardTaskCfgData(std::string file) : _file(std::move(file)) {}
  virtual Ref<OARewardTaskCfgItem> ReadTask(const Value& row) const = 0;

 private:
  const std::string _file;
  std::vector<Ref<OARewardTaskPeriod>> _periods;
};

// ---------------------------------------------------------------- tasks for battles

class OAFightRwdCfgData : public OARewardTaskCfgData {
 protected:
  using OARewardTaskCfgData::OARewardTaskCfgData;
  Ref<OARewardTaskCfgItem> ReadTask(const Value& row) const override;
};
class DailyFestivalFightRwdCfgData : public OAFightRwdCfgData {
 public:
  DailyFestivalFightRwdCfgData() : OAFightRwdCfgData("dailyFFRwd") {}
};
class SumFestivalFightRwdCfgData : public OAFightRwdCfgData {
 public:
  SumFestivalFightRwdCfgData() : OAFightRwdCfgData("sumFFRwd") {}
};
class BigFightRwdCfgData : public OAFightRwdCfgData {
 public:
  BigFightRwdCfgData() : OAFightRwdCfgData("bigFightRwd") {}
};

// ---------------------------------------------------------------- tasks for spending what the game gives

class OAConsumeRwdCfgData : public OARewardTaskCfgData {
 protected:
  using OARewardTaskCfgData::OARewardTaskCfgData;
  Ref<OARewardTaskCfgItem> ReadTask(const Value& row) const override;
};
class DailyConsumeRwdCfgData : public OAConsumeRwdCfgData {
 public:
  DailyConsumeRwdCfgData() : OAConsumeRwdCfgData("dailyConsumeRwd") {}
};
class SumConsumeRwdCfgData : public OAConsumeRwdCfgData {
 public:
  SumConsumeRwdCfgData() : OAConsumeRwdCfgData("sumConsumeRwd") {}
};

// ---------------------------------------------------------------- tasks for real money

class OARechargeRwdCfgData : public OARewardTaskCfgData {
 protected:
  using OARewardTaskCfgData::OARewardTaskCfgData;
  Ref<OARewardTaskCfgItem> ReadTask(const Value& row) const override;
};
class DailyRechargeRwdCfgData : public OARechargeRwdCfgData {
 public:
  DailyRechargeRwdCfgData() : OARechargeRwdCfgData("dailyRechargeRwd") {}
};
class SumRechargeRwdCfgData : public OARechargeRwdCfgData {
 public:
  SumRechargeRwdCfgData() : OARechargeRwdCfgData("sumRechargeRwd") {}
};
