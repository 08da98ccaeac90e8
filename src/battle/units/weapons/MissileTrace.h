#pragma once
#include "engine/object/SceneObject.h"

/// A missile in flight.
class MissileTrace : public Component {
 public:
  /// A new round of the battle begins without it.
  void RoundReset();
};
