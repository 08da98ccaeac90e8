#pragma once
#include "engine/physics/Contact.h"

/// Shots are wide: from low above the ground they touch it before what stands there. This is the unit that the shot
/// would have hit next, within so many units. None when something else is in between.
Contact FindUnitBehind(const Contact& ground, glm::vec3 way, float length);
