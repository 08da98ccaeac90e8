#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// An offer to exchange one resource for another.
class ResExchangeItem : public Object {
 public:
  int id = 0;
  int displayOrd = 0;
  // What the player pays.
  std::string fromRes;
  int fromAmount = 0;
  // What the player gets: "gold", or "FJ_101" for a plane.
  std::string toRes;
  int toAmount = 0;
  float discount = 0;  // 0: none
  int repeat = 0;

  /// Whether the offer is a pack of one size. Else the player says how much he wants.
  bool IsPack() const { return displayOrd <= 3; }
  /// What the player pays for the amount that he wants.
  int PriceOf(int amount) const;
};

/// The offers of one page of the shop.
class ResExchangeCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// In the order in which they are shown.
  std::vector<Ref<ResExchangeItem>> DataList;
  /// None when there is no such offer.
  Ref<ResExchangeItem> GetResExchangeItem(int id) const;

 protected:
  explicit ResExchangeCfgData(std::string file) : _file(std::move(file)) {}

 private:
  const std::string _file;
};

class ResExchangeCfgData_Store : public ResExchangeCfgData {
 public:
  ResExchangeCfgData_Store() : ResExchangeCfgData("storeResExchange") {}
};
/// Offers that are paid with lucky coins.
class ResExchangeCfgData_LuckyCoin : public ResExchangeCfgData {
 public:
  ResExchangeCfgData_LuckyCoin() : ResExchangeCfgData("luckyCoinExchange") {}
};
/// Offers of things for the repository, new names and VIP time.
class StorePropCfgData : public ResExchangeCfgData {
 public:
  StorePropCfgData() : ResExchangeCfgData("storeProp") {}
};
