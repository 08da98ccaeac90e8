/*
 * Sets how long a climb-out takes: the faster the plane turns, the shorter.
 */
#include "battle/units/flight/tuning/ClimboutArgs.h"

// At 36 it lasts 1 second, at 56 it lasts 0.77.
void ClimboutArgs::ResetArgsByAgility(float agility) { totalTime = 1 - (agility - 36) / 20 * 0.23f; }
