#pragma once
#include "engine/object/SceneObject.h"

class CGMissile;

/// A plane of staged scenes, which fires at the key F.
class CGPlane : public Component {
 public:
  Ref<CGMissile> missileTrace;

  void MissileFire();

  void Update() override;
};
