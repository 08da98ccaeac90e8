#pragma once
#include "engine/object/SceneObject.h"

class AIPlaneAction;
class UnitManager;

/// Has a pilot think, and flies his plane ahead.
class AIControl : public Component {
 public:
  Ref<AIPlaneAction> PlaneAction;
  Ref<::UnitManager> UnitManager;

  /// Each life begins with a new pilot.
  void InitOnBuild();
  void ClearEntity();
  float GetCurrentSpeed() const;
};
