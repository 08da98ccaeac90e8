#pragma once
#include "battle/units/UnitActionBase.h"

/// A building does nothing, until it is destroyed.
class NpcBuildingAction : public UnitActionBase {};
