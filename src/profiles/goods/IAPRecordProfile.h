#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/type/Value.h"
#include "server/player/JsonProfile.h"

/// What the player has bought for real money. Packs are known by the primary keys of their products.
class IAPRecordProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "IAPRecord";

  // ---- packs that give more the first time
  bool HasDiamondFirstPurchaseReward(const std::string& primaryKey) const;
  bool TokenIsFirstPurchase(const std::string& id) const;
  /// Before a purchase of diamonds, notes whether it will be a first one: 1 or -1. With 0 it gives what was noted,
  /// since afterwards the record tells something else.
  bool PreOperaDiamondIsFirstPurchase(const std::string& productId, int isPurchase);
  /// The same for coins.
  bool tokenFirstPurchase = false;

  // ---- the monthly card
  bool MonthlyCardPurchased() const;
  bool CanReceiveMonthlyCard() const;
  void ReceiveMonthlyCardReward();
  /// Days on which the card still gives something, today included.
  int MonthlyCardRemain() const;

  // ---- offers
  bool HasNovicePack() const;
  bool HasNovicePackReceived(const std::string& primaryKey) const;
  double GetNoviceExpireTime() const { return _noviceExpireTime; }
  bool CanReceiveDailyOffer() const;
  bool HasWeekendOffer() const;
  bool CanReceiveWeekendOffer(const std::string& primaryKey) const;
  std::vector<std::string> GetActiveWeekendOfferPack() const;
  bool CanReceiveHolidayOffer(int festivalId) const;

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  struct FirstPurchase {
    double Time = 0;
    bool Rewarded = false;
  };
  using FirstPurchases = std::map<std::string, FirstPurchase>;
  static FirstPurchases ReadFirst(const Value& section);
  template <class Product>
  static bool IsFirst(const FirstPurchases& purchases, const std::string& primaryKey);

  // Times are the server's, in seconds.
  FirstPurchases _diamonds, _tokens;
  double _monthlyExpireTime = 0, _monthlyLastReceiveTime = 0;
  double _noviceExpireTime = 0;
  std::vector<std::string> _noviceReceived;
  double _lastReceivedDaily = 0;
  std::map<std::string, int> _weekend;  // how many were taken
  std::map<int, int> _holiday;          // the same by festival
  std::pair<std::string, bool> _noted;
};
