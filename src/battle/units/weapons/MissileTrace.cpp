#include "battle/units/weapons/MissileTrace.h"

void MissileTrace::SetUp(int, const Ref<UnitManager>&, const Ref<Tarn::MissileProperty>&, float, glm::vec3,
                         const Ref<UnitManager>&, bool) {
  NotBuilt("MissileTrace.SetUp");
}
void MissileTrace::RoundReset() { NotBuilt("MissileTrace.RoundReset"); }
void MissileTrace::SetTaregtNullFromRemote() { NotBuilt("MissileTrace.SetTaregtNullFromRemote"); }
void MissileTrace::SetTaregtNullFromTrace(bool) { NotBuilt("MissileTrace.SetTaregtNullFromTrace"); }
void MissileTrace::Destroy() { NotBuilt("MissileTrace.Destroy"); }
int MissileTrace::ApplyDamageWhere = 0;
