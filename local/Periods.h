#pragma once
#include "local/World.h"

class DateTime;

/// Days begin at midnight of the player's zone. Times are seconds since 1970.
bool IsSameDay(const Player& player, double a, double b);
/// Now, by the player's clock.
DateTime ClockOf(const World& world, const Player& player);

/// Begins what is due for a player: his day with its tasks, and his season of the pass.
void Renew(World& world, Player& player);
