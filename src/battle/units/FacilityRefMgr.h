#pragma once
#include <vector>

#include "core/MonoSingleton.h"

/// A structure of the landscape, and the unit that it can be in a battle.
struct FacilityRef {
  Ref<SceneObject> obj;
  int id = 0;
};

/// Knows the structures of a landscape. Where they are no units, they are part of the ground.
class FacilityRefMgr : public MonoSingleton<FacilityRefMgr> {
 public:
  std::vector<FacilityRef> items;

  /// None when there is no such one.
  const FacilityRef* FindFacility(int id) const;

  void Start() override;
};
