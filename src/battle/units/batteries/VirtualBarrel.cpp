/*
 * Turns a battery's barrel, either straight to the local angles handed in or step by step towards
 * a point in the world. Awake leaves a marker where the owner began, and a target at that very
 * spot doesn't turn the barrel.
 */
#include "battle/units/batteries/VirtualBarrel.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void VirtualBarrel::Awake() {
  tempTrans = SceneObject::Create("tempObj", Owner().Parent());
  tempTrans->SetPosition(Owner().Position());
  tempTrans->SetRotation(Owner().Rotation());
}

void VirtualBarrel::SyncRotation(const glm::quat& barrelRotaton, const glm::quat& muzzleRotaton) {
  if (barrelTrans) barrelTrans->SetLocalRotation(barrelRotaton);
  if (muzzleTrans) muzzleTrans->SetLocalRotation(muzzleRotaton);
}
bool VirtualBarrel::IsInView(glm::vec3) const { return true; }
bool VirtualBarrel::AimAtTargetPos(glm::vec3 targetPos) {
  if (Same(targetPos, tempTrans->Position())) return true;
  const auto aimed = LookRotation(targetPos - barrelTrans->Position());
  // One frame turns it by rotateSpeed at most: 1.8 degrees for 90 degrees a second and 0.02
  // seconds.
  barrelTrans->SetRotation(RotateTowards(barrelTrans->Rotation(), aimed, rotateSpeed * Clock::Frame()));
  return true;
}
