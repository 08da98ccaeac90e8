#pragma once
#include "engine/object/SceneObject.h"

namespace Tarn {
class CannonProperty;
}
class UnitManager;

/// A cannon's bullet. It comes from a pool, and goes back after its flight.
class BulletMove : public Component {
 public:
  /// `isLocal`: it was fired on this client, which decides what it hits.
  void InitBullet(const Ref<UnitManager>& attacker, const Ref<Tarn::CannonProperty>& cannonProperty, int fireId,
                  bool isLocal);
};
