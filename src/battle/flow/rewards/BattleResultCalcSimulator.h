#pragma once
#include <string>

#include "battle/flow/status/BattleStatus.h"
#include "engine/type/Value.h"

class BattleStatus_Offline;

/// Computes what the player gets for a battle, as the game server will pay it. The result has whole numbers under
/// these keys; one that is absent reads as 0:
/// - amounts: "gold", "exp", "diamond", "powerFragment", "powerShard", "powerCrystal", "medal" (may be negative)
/// - facts: "wave"; "newStar", "oldStar"; "passTaskMask", "newPassTaskMask"; "#win" (-1 to 1), "#killPlaneCnt",
///   "#teammateScore", "#opponentScore"
/// - what the amounts are made of: "#originGold", "#originExp", "#premiumAddGold", "#premiumAddExp", "#vipAddGold",
///   "#vipAddExp", "#matchAddGold"; "#crystalValue"
/// - the day's limit of gold: "#maxDailyGold", "#rewardGoldThisDay" (before the battle), "#truncateGold" (cut away)
class BattleResultCalcSimulator {
 public:
  static DictionaryRef CalcBattleResult_Offline(const Ref<BattleStatus_Offline>& status);
  /// `status` gets a record in any case.
  static DictionaryRef CalcBattleResult_Online(const std::string& jsonStatus, Ref<BattleStatus>& status);
};
