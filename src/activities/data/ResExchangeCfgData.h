#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// Pay so much of one resource, get so much of another.
class ResExchangeItem : public Object {
 public:
  int id = 0;
  int displayOrd = 0;
  std::string fromRes;
  int fromAmount = 0;
  std::string toRes;  // a currency, an item, or "FJ_" and a plane
  int toAmount = 0;
  float discount = 0;  // 0: none
  int repeat = 0;
};

/// The base of tables of such rates.
class ResExchangeCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// In the order of pages.
  std::vector<Ref<ResExchangeItem>> DataList;
  /// None when there is no such rate.
  Ref<ResExchangeItem> GetResExchangeItem(int id) const;

 protected:
  virtual std::string GetCfgFileName() const = 0;
};

class ResExchangeCfgData_Store : public ResExchangeCfgData {
  std::string GetCfgFileName() const override { return "storeResExchange"; }
};
class ResExchangeCfgData_LuckyCoin : public ResExchangeCfgData {
  std::string GetCfgFileName() const override { return "luckyCoinExchange"; }
};
class StorePropCfgData : public ResExchangeCfgData {
  std::string GetCfgFileName() const override { return "storeProp"; }
};
