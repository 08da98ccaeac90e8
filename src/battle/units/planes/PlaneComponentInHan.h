#pragma once
#include "engine/object/SceneObject.h"

/// What derives from it also works on a plane in the hangar; all else is switched off there.
class PlaneComponentInHan : public Component {};
