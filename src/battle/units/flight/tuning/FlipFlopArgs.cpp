/*
 * Sets how long a back roll takes: the faster the plane turns, the shorter.
 */
#include "battle/units/flight/tuning/FlipFlopArgs.h"

// At 36 it lasts 3.1 seconds, at 56 it lasts 2.2.
void FlipFlopArgs::ResetArgsByAgility(float agility) { totalTime = 3.1f - (agility - 36) / 20 * 0.9f; }
