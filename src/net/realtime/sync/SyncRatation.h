#pragma once
#include "engine/object/SceneObject.h"

/// Turns one object as another one is turned.
class SyncRatation : public Component {
 public:
  Ref<SceneObject> master, client;

  void Update() override;
};
