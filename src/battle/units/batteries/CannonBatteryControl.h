#pragma once
#include "engine/object/SceneObject.h"

/// Marks a cannon battery of a warship.
class CannonBatteryControl : public Component {
 public:
  void Start() override;
};
