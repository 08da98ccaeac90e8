#pragma once
#include "core/MonoSingleton.h"

/// Shows whatever blows up in a battle. Outside of battles these do nothing.
class ExplosionManager : public MonoSingleton<ExplosionManager> {
 public:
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

 protected:
  void Construct() override;
  void Release() override;
};
