#pragma once
#include "engine/object/SceneObject.h"

/// A switch that movements can reach: shows or hides its object.
class PlaneComponentVisibleController : public Component {
 public:
  void SetVisible(bool visible);
};
