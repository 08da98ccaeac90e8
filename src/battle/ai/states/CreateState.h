#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// For `AIPlaneEntity::InstanceState`.
Ref<IAIPlaneState> CreateState(AIPlaneStateType type);
