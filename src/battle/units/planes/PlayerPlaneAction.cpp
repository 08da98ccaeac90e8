#include "battle/units/planes/PlayerPlaneAction.h"

void PlayerPlaneAction::Awake() {}
void PlayerPlaneAction::OnDestroy() {}
void PlayerPlaneAction::InitUnitAction(const Ref<::UnitManager>&, const DictionaryRef&) {
  NotBuilt("PlayerPlaneAction.InitUnitAction");
}
void PlayerPlaneAction::BuildUnit(const DictionaryRef&, bool) { NotBuilt("PlayerPlaneAction.BuildUnit"); }
void PlayerPlaneAction::DestroyUnit() { NotBuilt("PlayerPlaneAction.DestroyUnit"); }
void PlayerPlaneAction::ApplyDamage(int, float, DamageSource, float&) { NotBuilt("PlayerPlaneAction.ApplyDamage"); }
void PlayerPlaneAction::Update() {}
void PlayerPlaneAction::AddListener() { NotBuilt("PlayerPlaneAction.AddListener"); }
void PlayerPlaneAction::RemoveListener() { NotBuilt("PlayerPlaneAction.RemoveListener"); }
float PlayerPlaneAction::GetSpeed() { return NotBuilt("PlayerPlaneAction.GetSpeed"); }
bool PlayerPlaneAction::IsAerobatic() const { return NotBuilt("PlayerPlaneAction.IsAerobatic"); }
bool PlayerPlaneAction::InSpeedUp() const { return NotBuilt("PlayerPlaneAction.InSpeedUp"); }
bool PlayerPlaneAction::InSpeedDown() const { return NotBuilt("PlayerPlaneAction.InSpeedDown"); }
bool PlayerPlaneAction::IsAutoPilot() const { return NotBuilt("PlayerPlaneAction.IsAutoPilot"); }
void PlayerPlaneAction::SetUpFlyController() { NotBuilt("PlayerPlaneAction.SetUpFlyController"); }
void PlayerPlaneAction::RecordInputAcceleration() { NotBuilt("PlayerPlaneAction.RecordInputAcceleration"); }
void PlayerPlaneAction::RecoverInputAcceleration() { NotBuilt("PlayerPlaneAction.RecoverInputAcceleration"); }
float PlayerPlaneAction::GetEnergyProgress() const { return NotBuilt("PlayerPlaneAction.GetEnergyProgress"); }
bool PlayerPlaneAction::HasEnergy() const { return NotBuilt("PlayerPlaneAction.HasEnergy"); }
void PlayerPlaneAction::ReduceEnergy(float) { NotBuilt("PlayerPlaneAction.ReduceEnergy"); }
bool PlayerPlaneAction::HasEnegyToSpecialMove() const { return NotBuilt("PlayerPlaneAction.HasEnegyToSpecialMove"); }
bool PlayerPlaneAction::EnoughEnergyAndNotInSpecialMove(float) {
  return NotBuilt("PlayerPlaneAction.EnoughEnergyAndNotInSpecialMove");
}
bool PlayerPlaneAction::EnoughEnergyToClimbout() { return NotBuilt("PlayerPlaneAction.EnoughEnergyToClimbout"); }
bool PlayerPlaneAction::EnoughEnergyToBackRoll() { return NotBuilt("PlayerPlaneAction.EnoughEnergyToBackRoll"); }
bool PlayerPlaneAction::EnoughEnergyToHoriRoll() { return NotBuilt("PlayerPlaneAction.EnoughEnergyToHoriRoll"); }
bool PlayerPlaneAction::EnoughEnergyToSpecialMove(float) const {
  return NotBuilt("PlayerPlaneAction.EnoughEnergyToSpecialMove");
}
void PlayerPlaneAction::EnergyRecover() { NotBuilt("PlayerPlaneAction.EnergyRecover"); }
void PlayerPlaneAction::SetEnergyBar() { NotBuilt("PlayerPlaneAction.SetEnergyBar"); }
void PlayerPlaneAction::ArmorRecover() { NotBuilt("PlayerPlaneAction.ArmorRecover"); }
float PlayerPlaneAction::ModifyDamage(float, DamageSource, float&) const {
  return NotBuilt("PlayerPlaneAction.ModifyDamage");
}
void PlayerPlaneAction::CannonPress(bool) { NotBuilt("PlayerPlaneAction.CannonPress"); }
void PlayerPlaneAction::CannonFire() { NotBuilt("PlayerPlaneAction.CannonFire"); }
void PlayerPlaneAction::RecoverCannonLeftTime() { NotBuilt("PlayerPlaneAction.RecoverCannonLeftTime"); }
void PlayerPlaneAction::CannonColingCompleted() { NotBuilt("PlayerPlaneAction.CannonColingCompleted"); }
void PlayerPlaneAction::SendFinishCannonFireEvent() { NotBuilt("PlayerPlaneAction.SendFinishCannonFireEvent"); }
bool PlayerPlaneAction::IsCannonFiring() const { return NotBuilt("PlayerPlaneAction.IsCannonFiring"); }
float PlayerPlaneAction::GetCannonProgress() const { return NotBuilt("PlayerPlaneAction.GetCannonProgress"); }
void PlayerPlaneAction::OnMissileFire1() { NotBuilt("PlayerPlaneAction.OnMissileFire1"); }
void PlayerPlaneAction::OnMissileFire2() { NotBuilt("PlayerPlaneAction.OnMissileFire2"); }
void PlayerPlaneAction::MissileFire(WeaponType) { NotBuilt("PlayerPlaneAction.MissileFire"); }
void PlayerPlaneAction::InternalFireMissile(WeaponType, const Ref<::UnitManager>&) {
  NotBuilt("PlayerPlaneAction.InternalFireMissile");
}
bool PlayerPlaneAction::LeftMissileReloaded() const { return NotBuilt("PlayerPlaneAction.LeftMissileReloaded"); }
bool PlayerPlaneAction::RightMissileReloaded() const { return NotBuilt("PlayerPlaneAction.RightMissileReloaded"); }
bool PlayerPlaneAction::LeftMissileGrReloaded() const { return NotBuilt("PlayerPlaneAction.LeftMissileGrReloaded"); }
bool PlayerPlaneAction::RightMissileGrReloaded() const { return NotBuilt("PlayerPlaneAction.RightMissileGrReloaded"); }
bool PlayerPlaneAction::IsMissileReady() const { return NotBuilt("PlayerPlaneAction.IsMissileReady"); }
bool PlayerPlaneAction::IsMissileGrReady() const { return NotBuilt("PlayerPlaneAction.IsMissileGrReady"); }
void PlayerPlaneAction::ReloadMissile() { NotBuilt("PlayerPlaneAction.ReloadMissile"); }
void PlayerPlaneAction::OnDecoyFire() { NotBuilt("PlayerPlaneAction.OnDecoyFire"); }
bool PlayerPlaneAction::IsDecoyReady() const { return NotBuilt("PlayerPlaneAction.IsDecoyReady"); }
int PlayerPlaneAction::DoReleaseColorSmoke(int) { return NotBuilt("PlayerPlaneAction.DoReleaseColorSmoke"); }
void PlayerPlaneAction::TrySwitchWeapon() { NotBuilt("PlayerPlaneAction.TrySwitchWeapon"); }
void PlayerPlaneAction::SwitchAirMissile() { NotBuilt("PlayerPlaneAction.SwitchAirMissile"); }
void PlayerPlaneAction::SwitchGroundMissile() { NotBuilt("PlayerPlaneAction.SwitchGroundMissile"); }
void PlayerPlaneAction::SwitchCannon() { NotBuilt("PlayerPlaneAction.SwitchCannon"); }
void PlayerPlaneAction::SwitchDecoy() { NotBuilt("PlayerPlaneAction.SwitchDecoy"); }
Ref<SceneObject> PlayerPlaneAction::LockedTarget() const { return NotBuilt("PlayerPlaneAction.LockedTarget"); }
Ref<SceneObject> PlayerPlaneAction::GroundMissileLockedTarget() const {
  return NotBuilt("PlayerPlaneAction.GroundMissileLockedTarget");
}
void PlayerPlaneAction::SetAirMissileLockedTarget(const Ref<SceneObject>&) {
  NotBuilt("PlayerPlaneAction.SetAirMissileLockedTarget");
}
void PlayerPlaneAction::SetGroundMissileLockedTarget(const Ref<SceneObject>&) {
  NotBuilt("PlayerPlaneAction.SetGroundMissileLockedTarget");
}
Ref<::UnitManager> PlayerPlaneAction::AirMissileGlobalTarget() const {
  return NotBuilt("PlayerPlaneAction.AirMissileGlobalTarget");
}
Ref<::UnitManager> PlayerPlaneAction::GroundMissileGlobalTarget() const {
  return NotBuilt("PlayerPlaneAction.GroundMissileGlobalTarget");
}
void PlayerPlaneAction::AutoChangeTarget() { NotBuilt("PlayerPlaneAction.AutoChangeTarget"); }
void PlayerPlaneAction::ChangeGlobalTargetLikeLocker() { NotBuilt("PlayerPlaneAction.ChangeGlobalTargetLikeLocker"); }
void PlayerPlaneAction::RefreshMissileAttrValue() { NotBuilt("PlayerPlaneAction.RefreshMissileAttrValue"); }
void PlayerPlaneAction::RefreshTargetLockerManagerPara() {
  NotBuilt("PlayerPlaneAction.RefreshTargetLockerManagerPara");
}
bool PlayerPlaneAction::CanDFM() const { return NotBuilt("PlayerPlaneAction.CanDFM"); }
void PlayerPlaneAction::OnDfmBtn() { NotBuilt("PlayerPlaneAction.OnDfmBtn"); }
void PlayerPlaneAction::OnUnitDestroy(const Ref<::UnitManager>&) { NotBuilt("PlayerPlaneAction.OnUnitDestroy"); }
bool PlayerPlaneAction::IsInTutorial() const { return NotBuilt("PlayerPlaneAction.IsInTutorial"); }
