#pragma once
#include "engine/object/SceneObject.h"

/// Lets a clip hide the object whose effect has ended.
class EmitAutoDisable : public Component {
 public:
  void End();
};
