#pragma once
#include <set>
#include <string>

#include "engine/type/Value.h"

/// The gift codes that the player has redeemed.
class GiftCodeExchangeProfile : public Object {
 public:
  void LoadProfile(const Dictionary& record);

  /// False for a code that he has used before.
  bool CanDoExchange(const std::string& giftCode) const;
  /// The server decides what the code is worth. The player sees his reward, or reads why there is none.
  void ExchangeGiftCode(const std::string& giftCode);

 private:
  static void ShowReward();

  std::set<std::string> _used;
};
