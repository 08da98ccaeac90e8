#pragma once
#include "engine/object/SceneObject.h"

class FollowRotation;
class VirtualBarrel;

/// The model of a battery: its parts, "Horizontal" and in it "Vertical", follow the barrel that aims.
class BatteryModelHierarchyKeeper : public Component {
 public:
  Ref<FollowRotation> horizFollow, vertFollow;

  void SetUp(const Ref<VirtualBarrel>& virtualBarrel);
  void Validate() override;
};
