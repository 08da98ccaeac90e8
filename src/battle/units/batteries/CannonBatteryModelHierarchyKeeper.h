/*
 * Adds nothing to the base but a type for cannons.
 */
#pragma once
#include "battle/units/batteries/BatteryModelHierarchyKeeper.h"

class CannonBatteryModelHierarchyKeeper : public BatteryModelHierarchyKeeper {};
