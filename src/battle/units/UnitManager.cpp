#include "battle/units/UnitManager.h"

bool UnitManager::IsMyself() const { return NotBuilt("UnitManager.IsMyself"); }
bool UnitManager::IsCurrentPlayer() const { return NotBuilt("UnitManager.IsCurrentPlayer"); }
bool UnitManager::IsVirtual() const { return NotBuilt("UnitManager.IsVirtual"); }
bool UnitManager::IsMirror() const { return NotBuilt("UnitManager.IsMirror"); }
bool UnitManager::IsAlive() const { return NotBuilt("UnitManager.IsAlive"); }
void UnitManager::InitUnitManager(const DictionaryRef&) { NotBuilt("UnitManager.InitUnitManager"); }
void UnitManager::BuildUnit(const DictionaryRef&) { NotBuilt("UnitManager.BuildUnit"); }
void UnitManager::RebuildUnit(const DictionaryRef&) { NotBuilt("UnitManager.RebuildUnit"); }
void UnitManager::DestroyUnit(const DictionaryRef&) { NotBuilt("UnitManager.DestroyUnit"); }
void UnitManager::ResetUnit() { NotBuilt("UnitManager.ResetUnit"); }
void UnitManager::UpdateUnitData(const DictionaryRef&) { NotBuilt("UnitManager.UpdateUnitData"); }
void UnitManager::ApplyDamage(int, float, DamageSource, float&) { NotBuilt("UnitManager.ApplyDamage"); }
void UnitManager::CannonFire(const DictionaryRef&) { NotBuilt("UnitManager.CannonFire"); }
void UnitManager::MissileFire(const DictionaryRef&) { NotBuilt("UnitManager.MissileFire"); }
void UnitManager::DecoyFire(const DictionaryRef&) { NotBuilt("UnitManager.DecoyFire"); }
void UnitManager::ReleaseColorSmoke(const DictionaryRef&) { NotBuilt("UnitManager.ReleaseColorSmoke"); }
float UnitManager::GetSpeed() const { return NotBuilt("UnitManager.GetSpeed"); }
bool UnitManager::IsSpeedUp() const { return NotBuilt("UnitManager.IsSpeedUp"); }
void UnitManager::Validate() {}
void UnitManager::Build(const DictionaryRef&, bool) { NotBuilt("UnitManager.Build"); }
void UnitManager::AddAction() { NotBuilt("UnitManager.AddAction"); }
