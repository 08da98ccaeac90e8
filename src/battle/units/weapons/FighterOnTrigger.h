#pragma once
#include "engine/object/SceneObject.h"

class UnitManager;

namespace Tarn {

/// Stands on a plane's collider: what it touches makes the plane crash, or is a flag. Only the client that flies the
/// plane acts.
class FighterOnTrigger : public Component {
 public:
  bool AntiPenetration = true;  // also look at the way between two frames

  void ApplyDamage();
  void CollisionCheck(const Ref<SceneObject>& go);
  bool RaycastCheck();
};

}  // namespace Tarn
