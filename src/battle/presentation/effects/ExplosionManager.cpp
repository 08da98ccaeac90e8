#include "battle/presentation/effects/ExplosionManager.h"

void ExplosionManager::OtherPlaneExplosion(glm::vec3) { NotBuilt("ExplosionManager.OtherPlaneExplosion"); }
void ExplosionManager::PlayerPlaneExplosion(glm::vec3) { NotBuilt("ExplosionManager.PlayerPlaneExplosion"); }
void ExplosionManager::MissileExplosion_HitOther(glm::vec3) { NotBuilt("ExplosionManager.MissileExplosion_HitOther"); }
void ExplosionManager::MissileExplosion_HitPlayer(glm::vec3) {
  NotBuilt("ExplosionManager.MissileExplosion_HitPlayer");
}
void ExplosionManager::MissileExplosion_HitWater(glm::vec3) { NotBuilt("ExplosionManager.MissileExplosion_HitWater"); }
void ExplosionManager::MissileExplosion_HitTerrain(glm::vec3) {
  NotBuilt("ExplosionManager.MissileExplosion_HitTerrain");
}
void ExplosionManager::CannonExplosion_HitWater(glm::vec3) { NotBuilt("ExplosionManager.CannonExplosion_HitWater"); }
void ExplosionManager::CannonExplosion_HitTerrain(glm::vec3) {
  NotBuilt("ExplosionManager.CannonExplosion_HitTerrain");
}
void ExplosionManager::CannonExplosion_HitOther(glm::vec3, const glm::quat&) {
  NotBuilt("ExplosionManager.CannonExplosion_HitOther");
}
void ExplosionManager::GroundUnitExplosion(glm::vec3) { NotBuilt("ExplosionManager.GroundUnitExplosion"); }
void ExplosionManager::Construct() {}
void ExplosionManager::Release() {}
