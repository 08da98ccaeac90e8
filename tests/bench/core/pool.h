#pragma once
#include "engine/object/SceneObject.h"

/// What is pooled.
class BenchBullet : public Component {};
