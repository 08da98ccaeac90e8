#pragma once
#include <set>
#include <string>

#include "engine/type/Value.h"

/// The gift codes that the player has redeemed.
class GiftCodeExchangeProfile : public Object {
 public:
  void LoadProfile(const Dictionary& record);

  /// False for one that he has used before.
  bool CanDoExchange(const std::string& giftCode) const;
  /// The server decides what it is worth. The player reads why not, or sees his reward.
  void ExchangeGiftCode(const std::string& giftCode);

 private:
  static void ShowReward();

  std::set<std::string> _used;
};
