#pragma once
#include "battle/flow/rewards/RewardedPlayer.h"
#include "local/World.h"
#include "profiles/goods/PremiumSnapshot.h"

// What battles give. The formulas are the client's own: see `BattleResultCalcSimulator`.

/// What the formulas ask of a player.
RewardedPlayer DescribeForReward(World& world, const Player& player);
/// The boosts that the player has at a time. One may run out during the battle.
PremiumSnapshot PremiumsAt(const Player& player, double time);

/// Takes what the player has used up from his stock, by the id of the weapon or smoke.
void TakeWeapons(Player& player, const Dictionary& used);
void TakeColorSmokes(Player& player, const Dictionary& used);
/// Pays what the formulas have given, and notes what counts for his limits of the day.
void PayReward(World& world, Player& player, GameMode mode, const Dictionary& reward);
