#pragma once
#include "engine/object/SceneObject.h"

/// Turns one object as another one is turned in the world, but for the axes that it leaves out.
class FollowRotation : public Component {
 public:
  Ref<SceneObject> target, follower;
  bool ignoreAngleX = false, ignoreAngleY = false, ignoreAngleZ = false;

  void Update() override;
};
