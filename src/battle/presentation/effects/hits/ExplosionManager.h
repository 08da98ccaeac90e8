#pragma once
#include <string>

#include "core/MonoSingleton.h"

/// Shows whatever blows up in a battle, and lets it be heard. Outside of battles its methods do nothing.
///
/// Each kind of explosion is a template of that name in the bundle "explosion". Copies wait in a pool, and return there
/// by themselves.
class ExplosionManager : public MonoSingleton<ExplosionManager> {
 public:
  static constexpr int DelayInvokerGroup = 20190726;

  static void OtherPlaneExplosion(glm::vec3 position);
  static void PlayerPlaneExplosion(glm::vec3 position);
  static void MissileExplosion_HitOther(glm::vec3 position);
  static void MissileExplosion_HitPlayer(glm::vec3 position);
  static void MissileExplosion_HitWater(glm::vec3 position);
  static void MissileExplosion_HitTerrain(glm::vec3 position);
  static void CannonExplosion_HitWater(glm::vec3 position);
  static void CannonExplosion_HitTerrain(glm::vec3 position);
  static void CannonExplosion_HitOther(glm::vec3 position, const glm::quat& rotation);
  static void GroundUnitExplosion(glm::vec3 position);
  static void BoatExplosion(glm::vec3 position, const glm::quat& rotation);

  /// Explosions that are shown don't return to their pool any more.
  static void CancelDelayInvokerGroup();

  void Start() override;

 protected:
  void Release() override;
};
