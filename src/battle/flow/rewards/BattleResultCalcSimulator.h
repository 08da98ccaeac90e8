#pragma once
#include <string>

#include "battle/flow/rewards/RewardedPlayer.h"
#include "battle/flow/status/BattleStatus.h"
#include "engine/type/Value.h"
#include "profiles/goods/PremiumSnapshot.h"

class BattleStatus_Offline;

/// Computes what the player gets for a battle: the client to show it, the game server to pay it. The result has whole
/// numbers under these keys; one that is absent reads as 0:
/// - amounts: "gold", "exp", "diamond", "powerFragment", "powerShard", "powerCrystal", "medal" (may be negative)
/// - facts: "wave"; "newStar", "oldStar"; "passTaskMask", "newPassTaskMask"; "#win" (-1 to 1), "#killPlaneCnt",
///   "#teammateScore", "#opponentScore"
/// - what the amounts are made of: "#originGold", "#originExp", "#premiumAddGold", "#premiumAddExp", "#vipAddGold",
///   "#vipAddExp", "#matchAddGold"; "#crystalValue"
/// - the day's limit of gold: "#maxDailyGold", "#rewardGoldThisDay" (before the battle), "#truncateGold" (cut away)
class BattleResultCalcSimulator {
 public:
  /// For the player of this client, who gets the experience at once.
  static DictionaryRef CalcBattleResult_Offline(const Ref<BattleStatus_Offline>& status);
  /// `status` gets a record in any case.
  static DictionaryRef CalcBattleResult_Online(const std::string& jsonStatus, Ref<BattleStatus>& status);

  /// For any player. Changes nothing.
  static Dictionary CalcBattleResult(const BattleStatus& status, const PremiumSnapshot& premium,
                                     const RewardedPlayer& player);

  /// Whether boosts and the day's limit of gold count in this mode.
  static bool IsAddExtraRewardMode(GameMode mode);
  /// Adds the shares of boosts to what "#originGold" and "#originExp" say that the battle itself has brought.
  static void HandlePremiumAddition(Dictionary& result, const PremiumSnapshot& premium);
  /// Draws power crystals: the same ones for the same seed. What `argX` is depends on the mode.
  static void CalcRewardPowerCrystal_WithSeed(Dictionary& result, GameMode mode, int argX, const RewardedPlayer& player,
                                              int seed);
  static void MergeResRewardSpec(const std::string& resource, int amount, Dictionary& result);
  /// How a duel of teams changes the medals of this client's player; `win` is 1, 0 or -1.
  static int CalcRewardMedal(int win, float medal, float opponents);
  /// Gives this client's player the experience of a result.
  static void DigestResultLocal(const Dictionary& result);
};
