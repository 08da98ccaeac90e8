#include "battle/units/MissileTarget.h"

#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitManager.h"
#include "battle/units/UnitProperty.h"
#include "battle/units/weapons/TargetLockerManager.h"
#include "core/events/Messenger.h"
#include "ui/hud/markers/TargetRect.h"
#include "ui/hud/markers/TargetRectMgr.h"

void MissileTarget::Validate() {
  if (!UnitManager) UnitManager = Get<::UnitManager>();
}
void MissileTarget::Awake() { Messenger::AddListener("UnitDestroy", this, &MissileTarget::OnUnitDestroy); }
void MissileTarget::OnDisable() {
  Messenger::Broadcast("MissileTargetManagerDestroy", Ref<MissileTarget>(this), MessengerMode::DontRequireListener);
}
void MissileTarget::OnUnitDestroy(const Ref<::UnitManager>& unit) {
  if (unit->IsCurrentPlayer()) UnLocked();
}

bool MissileTarget::CanBeLockedBy(Tarn::TargetType attackerCareType) const {
  return TargetLockerManager::IsMatchTarget(targetType, attackerCareType);
}
LockState MissileTarget::GetLockState() const { return lockState; }
float MissileTarget::InterferLockSpeed() const {
  const bool built = UnitManager && UnitManager->Action && UnitManager->Action->UnitProperty;
  return built ? UnitManager->Action->UnitProperty->InterferLockSpeed : 0;
}

void MissileTarget::BeLocking(float distance, float time) {
  lockState = LockState::Locking;
  CallLater(&MissileTarget::BeLockedByMis, time);
  if (const auto rect = OwnRect()) rect->Locking(distance, time);
}
void MissileTarget::BeLockedByMis() {
  lockState = LockState::Locked;
  if (!UnitManager) return;
  CancelCalls();
  if (const auto rect = OwnRect()) rect->Locked();
}
void MissileTarget::UnLocked() {
  if (lockState == LockState::Unlocked) return;
  lockState = LockState::Unlocked;
  if (HasOwner()) CancelCalls();
  if (const auto rect = OwnRect()) rect->UnLock();
}

Ref<TargetRect> MissileTarget::OwnRect() const { return UnitManager ? GetTargetRect(UnitManager->HashCode) : nullptr; }
Ref<TargetRect> MissileTarget::GetTargetRect(int hashCode) {
  return TargetRectMgr::Exist() ? TargetRectMgr::Inst()->GetTargetRect(hashCode) : nullptr;
}
