#pragma once
#include <map>
#include <optional>

#include "engine/type/Func.h"
#include "server/player/JsonProfile.h"

/// What the player has drawn from a chest. A period begins with a free draw.
struct LuckyChestRecordItem {
  double resetStartTime = 0;  // of the present period, in seconds since 1970
  int purchaseCnt = 0;        // draws since then
  int totalPurchaseCnt = 0;
};

/// The player's draws from the lucky chests.
class LuckyChestProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "LuckyChest";

  /// None for a chest from which he hasn't drawn yet.
  std::optional<LuckyChestRecordItem> GetRecordItem(int id) const;
  /// `timeToNextFree` gets the seconds until the next free draw; -1 when there is no such time.
  bool IsFreeNow(int id, double& timeToNextFree) const;
  /// The draw after a free one costs less.
  bool IsHalfPriceNow(int id) const;
  /// Call it when the price has been taken. The callback runs when the server agrees, before the rewards are shown.
  void PurchaseLuckyChest(int id, const Action<>& callback = nullptr);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  std::map<int, LuckyChestRecordItem> _records;
};
