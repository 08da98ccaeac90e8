#pragma once
#include "engine/object/SceneObject.h"

/// The trail behind a wing tip.
class TrailRender : public Component {
 public:
  bool isAutoPilot = false;  // it shows that the plane flies itself
};
