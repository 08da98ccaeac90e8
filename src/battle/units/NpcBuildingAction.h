#pragma once
#include "battle/units/UnitActionBase.h"

/// Buildings only stand, until they don't.
class NpcBuildingAction : public UnitActionBase {};
