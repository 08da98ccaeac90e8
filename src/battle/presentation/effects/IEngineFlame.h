#pragma once
#include "engine/object/SceneObject.h"

/// The flame of a plane's engine.
class IEngineFlame : public Component {
 public:
  virtual void SetPlaneOwner(bool isCurrenPlayerPlane);
};
