#pragma once
#include "engine/object/SceneObject.h"

/// Keeps its object when the scene changes.
class DontDestroy : public Component {
 public:
  void Awake() override;
};
