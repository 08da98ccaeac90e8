#include "battle/presentation/camera/FollowRotation.h"

void FollowRotation::Update() {
  if (!target || !follower) return;
  glm::vec3 angles = target->Euler();
  const glm::vec3 own = follower->Euler();
  if (ignoreAngleX) angles.x = own.x;
  if (ignoreAngleY) angles.y = own.y;
  if (ignoreAngleZ) angles.z = own.z;
  follower->SetEuler(angles);
}
