#include "battle/units/UnitActionBase.h"

void UnitActionBase::InitUnitAction(const Ref<::UnitManager>&, const DictionaryRef&) {
  NotBuilt("UnitActionBase.InitUnitAction");
}
void UnitActionBase::UpdateUnitData(const DictionaryRef&) { NotBuilt("UnitActionBase.UpdateUnitData"); }
void UnitActionBase::BuildUnit(const DictionaryRef&, bool) { NotBuilt("UnitActionBase.BuildUnit"); }
void UnitActionBase::DestroyUnit() { NotBuilt("UnitActionBase.DestroyUnit"); }
void UnitActionBase::ApplyDamage(int, float, DamageSource, float&) { NotBuilt("UnitActionBase.ApplyDamage"); }
bool UnitActionBase::IsAlive() const { return NotBuilt("UnitActionBase.IsAlive"); }
float UnitActionBase::ReviveLeftTime() { return NotBuilt("UnitActionBase.ReviveLeftTime"); }
void UnitActionBase::SetReviveLeftTime(float) { NotBuilt("UnitActionBase.SetReviveLeftTime"); }
float UnitActionBase::OriginalHp() const { return NotBuilt("UnitActionBase.OriginalHp"); }
float UnitActionBase::GetHpProgress() const { return NotBuilt("UnitActionBase.GetHpProgress"); }
