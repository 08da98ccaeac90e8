#include "battle/units/MirrorActionBase.h"

void MirrorActionBase::DestroyUnit() { NotBuilt("MirrorActionBase.DestroyUnit"); }
void MirrorActionBase::Update() {}
void MirrorActionBase::CannonFire(const DictionaryRef&) { NotBuilt("MirrorActionBase.CannonFire"); }
void MirrorActionBase::MissileFire(const DictionaryRef&) { NotBuilt("MirrorActionBase.MissileFire"); }
glm::vec3 MirrorActionBase::GetMissileFirePosition(int, bool) {
  return NotBuilt("MirrorActionBase.GetMissileFirePosition");
}
glm::quat MirrorActionBase::GetMissileFireRotation(int, bool) {
  return NotBuilt("MirrorActionBase.GetMissileFireRotation");
}
glm::vec3 MirrorActionBase::GetCannonFirePosition() { return NotBuilt("MirrorActionBase.GetCannonFirePosition"); }
glm::quat MirrorActionBase::GetCannonFireRotation() { return NotBuilt("MirrorActionBase.GetCannonFireRotation"); }
