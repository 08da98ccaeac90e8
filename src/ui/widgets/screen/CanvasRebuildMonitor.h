#pragma once
#include "engine/object/SceneObject.h"

/// Tells the log which parts of the interface make their canvas draw anew, for developers who look for wasted time.
class CanvasRebuildMonitor : public Component {
 public:
  static constexpr int LateOrder = 1'000'000;  // after everything that changes something in this frame

  void LateUpdate() override;
};
