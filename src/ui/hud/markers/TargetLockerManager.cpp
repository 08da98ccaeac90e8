#include "ui/hud/markers/TargetLockerManager.h"

#include "battle/units/MissileTarget.h"

void TargetLockerManager::SetPara(const Ref<PlayerPlaneAction>&, const Ref<Tarn::MissileProperty>&,
                                  const Ref<Tarn::MissileProperty>&) {
  NotBuilt("TargetLockerManager.SetPara");
}
bool TargetLockerManager::IsMatchTarget(Tarn::TargetType targetType, Tarn::TargetType attackerCareType) {
  return attackerCareType == Tarn::TargetType::Both || attackerCareType == targetType;
}
std::vector<Ref<MissileTarget>> TargetLockerManager::GetAirTargets() const {
  return NotBuilt("TargetLockerManager.GetAirTargets");
}
std::vector<Ref<MissileTarget>> TargetLockerManager::GetGroundTargets() const {
  return NotBuilt("TargetLockerManager.GetGroundTargets");
}
