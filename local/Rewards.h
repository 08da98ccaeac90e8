#pragma once
#include "battle/flow/rewards/RewardedPlayer.h"
#include "local/World.h"
#include "profiles/goods/PremiumSnapshot.h"

// What battles give. The formulas are the client's own: see `BattleResultCalcSimulator`.

/// What the formulas ask of a player, for a battle that has ended at a time.
RewardedPlayer DescribeForReward(const Player& player, double time);
/// The boosts that the player has at a time. One may run out during the battle.
PremiumSnapshot PremiumsAt(const Player& player, double time);

/// Takes what the player has used up from his stock, by the id of the weapon or smoke.
void TakeWeapons(Player& player, const Dictionary& used);
void TakeColorSmokes(Player& player, const Dictionary& used);
/// Pays what the formulas have given, and notes what counts for his limits of the day on which the battle has ended.
void PayReward(Player& player, GameMode mode, const Dictionary& reward, double time);
