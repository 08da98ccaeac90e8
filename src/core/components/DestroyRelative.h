#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

/// Switches other objects off when its own one is destroyed.
class DestroyRelative : public Component {
 public:
  std::vector<Ref<SceneObject>> relativeObjs;

  void OnDestroy() override;
};
