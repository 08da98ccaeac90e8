#pragma once
#include "battle/flow/rewards/RewardedPlayer.h"
#include "engine/type/Value.h"

class BattleStatus_Offline;

/// What an offline battle gives by the rules of its mode, before boosts and limits.
class OfflineRewards {
 public:
  static Dictionary Calc(const BattleStatus_Offline& status, const RewardedPlayer& player);
};
