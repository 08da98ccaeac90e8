#include "battle/units/MissileTarget.h"

bool MissileTarget::CanBeLockedBy(Tarn::TargetType) const { return NotBuilt("MissileTarget.CanBeLockedBy"); }
LockState MissileTarget::GetLockState() const { return NotBuilt("MissileTarget.GetLockState"); }
float MissileTarget::InterferLockSpeed() const { return NotBuilt("MissileTarget.InterferLockSpeed"); }
void MissileTarget::BeLocking(float, float) { NotBuilt("MissileTarget.BeLocking"); }
void MissileTarget::BeLockedByMis() { NotBuilt("MissileTarget.BeLockedByMis"); }
void MissileTarget::UnLocked() { NotBuilt("MissileTarget.UnLocked"); }
Ref<TargetRect> MissileTarget::GetTargetRect(int) { return NotBuilt("MissileTarget.GetTargetRect"); }
void MissileTarget::Validate() {}
void MissileTarget::Awake() {}
void MissileTarget::OnDisable() {}
void MissileTarget::OnDestroy() {}
void MissileTarget::OnUnitDestroy(const Ref<::UnitManager>&) { NotBuilt("MissileTarget.OnUnitDestroy"); }
