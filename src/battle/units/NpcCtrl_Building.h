#pragma once
#include "engine/object/SceneObject.h"

/// Marks a building's template. Buildings decide nothing.
class NpcCtrl_Building : public Component {};
