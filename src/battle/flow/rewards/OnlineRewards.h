#pragma once
#include "battle/flow/rewards/RewardedPlayer.h"
#include "engine/type/Value.h"

class BattleStatus_Online;

/// What an online battle gives by the rules of its mode, before boosts and limits.
class OnlineRewards {
 public:
  static Dictionary Calc(const BattleStatus_Online& status, const RewardedPlayer& player);
};
