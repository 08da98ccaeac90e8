#pragma once
#include "engine/object/SceneObject.h"

/// Marks a missile battery of a warship.
class MissileBatteryControl : public Component {
 public:
  void Start() override;
};
