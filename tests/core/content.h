#pragma once
#include "engine/object/SceneObject.h"

/// Stands for what templates in bundles have on them.
class Propeller : public Component {
 public:
  int Blades = 2;
};
