#pragma once
#include "engine/object/SceneObject.h"

/// One cloud of a battle's sky.
class CloudController_Debug : public Component {
 public:
  /// A cloud turns to the camera every so many frames.
  static void SetOptimizeFrame(int optimizeFrame);
};
