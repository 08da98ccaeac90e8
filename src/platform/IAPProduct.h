#pragma once
#include <string>
#include <vector>

#include "engine/type/Object.h"

/// What stores sell for real money.
namespace IAP {

enum class IAPType {
  Diamond = 0,
  NoviceOffer = 1,
  DailyOffer = 2,
  MonthlyCard = 3,
  WeekendOffer = 4,
  HolidayOffer = 5,
  TeamOffer = 6,
  Token = 7,
  None = 8,
};

/// "gold" or any other thing, like "FJ_101" for a plane.
struct IAPRes {
  std::string Id;
  int Amount = 0;
};

class IAPProduct : public Object {
 public:
  std::string productId;   // in the store of this build
  std::string primaryKey;  // in all stores; names its text and picture, too
  IAP::IAPType IAPType = IAP::IAPType::None;
  int index = 0;  // among those of its kind
  std::vector<IAPRes> ResList;
  void AddRes(const IAPRes& res) { ResList.push_back(res); }
  const std::vector<IAPRes>& GetIAPResList() const { return ResList; }

  std::string price;  // as players read it
  float price_CNY = 0;
  float price_USD = 0;
  float scale = 1;  // less than 1: a discount
};

/// Gives more when it is bought for the first time.
class IAPProduct_FirstReward : public IAPProduct {
 public:
  int firstRwdAmt = 0;   // besides what it gives first
  double resetDate = 0;  // in seconds: from then on a purchase is a first one again
};
class IAPProduct_Diamond : public IAPProduct_FirstReward {};
class IAPProduct_Token : public IAPProduct_FirstReward {};

/// Diamonds for each day.
class IAPProduct_MonthlyCard : public IAPProduct {
 public:
  int dayAmt = 0;
  int dayVal = 0;
};
/// Red packets for the player's team.
class IAPProduct_TeamOffer : public IAPProduct {
 public:
  int redPackAmt = 0;
  int redPackVal = 0;
};
class IAPProduct_NoviceOffer : public IAPProduct {};
class IAPProduct_DailyOffer : public IAPProduct {};
class IAPProduct_WeekendOffer : public IAPProduct {};
class IAPProduct_HolidayOffer : public IAPProduct {};

}  // namespace IAP
