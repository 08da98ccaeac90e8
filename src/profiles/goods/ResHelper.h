#pragma once
#include <string>
#include <vector>

#include "config/ResCost.h"
#include "engine/object/Promise.h"
#include "server/calls/JsonRPCResult.h"
#include "server/player/JsonProfile.h"

/// What the player has of money and items, by their ids: "gold" is money, and so is any other `CostType`; all else lies
/// in his repository. The game server has the last word: what is changed here shows at once, until its next reply.
class ResHelper {
 public:
  static int GetResAmount(const std::string& resId);
  /// Nobody has enough for a negative price: that is no sale. Missing amounts may be paid in diamonds.
  static bool IsResEnough(const std::string& resId, int amount, bool tryUseDiamondIfNeed);
  static bool IsResEnough(const ResCost& resCost, bool tryUseDiamondIfNeed);
  /// 0 or less when there is enough.
  static int GetMissingAmount(const std::string& resId, int amount);

  /// What an amount costs in diamonds; -1 when it can't be bought. An item costs the same whatever the amount.
  static int CalcBuyResNeedDiamond(const std::string& resId, int amount);
  static int CalDiamondForMissingSpec(CostType _cType, int _missionVal);
  /// Empty for `CostType::none`, and for the kinds from `coinL` on.
  static std::string GetResId(CostType costType);

  // ---- changes, each followed by the event "MoneyUpdate"
  /// What is missing is paid in diamonds.
  static void SubResAmount(const std::string& resId, int amount);
  static void AddResAmount(const std::string& resId, int amount);

  // ---- purchases: first the price is taken, and in the same frame the profile asks for the goods
  /// When the call fails, the price comes back, and `changed` forgets the goods that it shows already; unless the
  /// player has left.
  static Future<JsonRPCResult> RequestPurchase(const std::string& method, const List& values,
                                               const Ref<JsonProfile>& changed = nullptr);
  /// Gives the price back, when nothing will be asked for.
  static void GiveBack();
  // A purchase that has to wait for something else first holds the price, and goes on with it in a later frame.
  static std::vector<ResCost> HoldPrice();
  static void GoOnWith(const std::vector<ResCost>& price);
};
