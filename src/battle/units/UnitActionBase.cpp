#include "battle/units/UnitActionBase.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "battle/flow/BattleManager.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/flow/status/BattleStatus_Offline.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "battle/units/UnitProperty.h"
#include "battle/units/flight/controls/FightOperateController.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/type/Error.h"
#include "net/realtime/CloudMsgKey.h"

void UnitActionBase::InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) {
  UnitManager = unitManager;
  Keeper = unitManager->Keeper;
  UpdateUnitData(parameters);
}

void UnitActionBase::UpdateUnitData(const DictionaryRef& data) {
  const auto hp = (*data)[CloudMsgKey::HP].As<float>();
  if (!std::isfinite(hp)) throw ArgumentError("a unit's hit points are no number");
  HP = hp;
  LifeCount = data->Get<int>(CloudMsgKey::LifeCount, 1);
  LastAttackHashCode = data->Get<int>(CloudMsgKey::AttackerHashCode, LastAttackHashCode);
  if (data->Has(CloudMsgKey::ReviveTime)) {
    SetReviveLeftTime(static_cast<float>(data->Get<int>(CloudMsgKey::ReviveTime)) / 1000);
  }
}

void UnitActionBase::BuildUnit(const DictionaryRef& parameters, bool) {
  UnitProperty = parameters->Get<Ref<Tarn::UnitProperty>>(CloudMsgKey::UnitProperty);
  if (UnitManager->IsCurrentPlayer()) FightOperateController::Inst()->SetPlayer(&Owner());
  HP = (*parameters)[CloudMsgKey::HP].To<float>(HP);
  LifeCount = parameters->Get<int>(CloudMsgKey::LifeCount);
  Messenger::Broadcast("UnitInit", UnitManager, MessengerMode::DontRequireListener);
}

void UnitActionBase::DestroyUnit() {
  for (const char* step : {"ApplyResult", "ApplyResultFinished"}) {
    Messenger::Broadcast(step, LastAttackHashCode, UnitManager->HashCode, MessengerMode::DontRequireListener);
  }
  Messenger::Broadcast("UnitDestroy", UnitManager, MessengerMode::DontRequireListener);
}

void UnitActionBase::ApplyDamage(int attackerHashCode, float damage, DamageSource damageSource, float& damageReduce) {
  damageReduce = 0;
  if (HP <= 0) return;
  if (UnitManager->IsCurrentPlayer()) {
    const auto status = BattleStatusMgr::BattleStatus.As<BattleStatus_Offline>();
    if (status && !BattleManager::IsGameOver()) status->totalLostHp += std::min(HP, damage);
    if (damageSource == DamageSource::Missile) {
      Messenger::Broadcast("UpdateArmorIngame", HP, damage, MessengerMode::DontRequireListener);
    }
  }
  HP -= damage;
  LastAttackHashCode = attackerHashCode;
  Messenger::Broadcast("ApplyDamage", UnitManager->HashCode, attackerHashCode, MessengerMode::DontRequireListener);
}

bool UnitActionBase::IsAlive() const {
  if (HP <= 0 || !HasOwner()) return false;
  const Ref<SceneObject> root = Keeper ? Keeper->RootObj() : Ref<SceneObject>(&Owner());
  return root && root->Active();
}
bool UnitActionBase::HasLived() const { return bool(UnitProperty); }
bool UnitActionBase::HasGivenUp() const { return HP == static_cast<float>(std::numeric_limits<int>::min()); }
float UnitActionBase::ReviveLeftTime() { return _reviveLeftTime -= Clock::UnscaledFrame(); }
void UnitActionBase::SetReviveLeftTime(float seconds) { _reviveLeftTime = seconds; }
float UnitActionBase::OriginalHp() const { return UnitProperty->HP; }
float UnitActionBase::GetHpProgress() const {
  const float progress = std::clamp(HP / UnitProperty->HP, 0.f, 1.f);
  return HP > 0 ? std::max(progress, 0.01f) : progress;
}
