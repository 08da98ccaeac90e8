#pragma once
#include "battle/units/planes/PlanePrefabHierarchyKeeper.h"

class PhysicsBody;

/// The keeper of a model that the player can fly: it has guns, wheels and moving rudders.
class PlayerPlanePrefabHierarchyKeeper : public PlanePrefabHierarchyKeeper {
 public:
  Ref<PhysicsBody> Rigidbody;

  void Validate() override;
};
