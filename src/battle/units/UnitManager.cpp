#include "battle/units/UnitManager.h"

#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/MissileTarget.h"
#include "battle/units/NpcBuildingAction.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/batteries/CannonBatteryAction.h"
#include "battle/units/batteries/MissileBatteryAction.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "battle/units/stats/PropertyCfg.h"
#include "core/HashCodeMgr.h"
#include "engine/type/Error.h"
#include "net/realtime/CloudMsgKey.h"
#include "text/LanguageManager.h"

using Tarn::UnitManType;
using Tarn::UnitType;

void UnitManager::Validate() {
  if (!Keeper) Keeper = Get<Tarn::UnitHierarchyKeeper>();
}

bool UnitManager::IsMyself() const { return HashCodeMgr::IsPlayer(HashCode); }
bool UnitManager::IsCurrentPlayer() const { return IsMyself(); }
bool UnitManager::IsVirtual() const { return UnitManType == UnitManType::Npc; }
bool UnitManager::IsMirror() const { return IsVirtual() ? !BattleContext::IsMasterClient() : !IsMyself(); }
bool UnitManager::IsAlive() const { return !Action || Action->IsAlive(); }
bool UnitManager::IsBattery() const {
  return UnitType == UnitType::CannonBattery || UnitType == UnitType::MissileBattery;
}
bool UnitManager::IsBoss() const {
  constexpr int kLeader = 1;
  const auto pilot = Action.As<AIPlaneAction>();
  return pilot && UnitFlag == kLeader && PropertyCfg::IsBossNpcPlane(pilot->AiID);
}

Ref<SceneObject> UnitManager::Root() const { return Keeper && Keeper->Root ? Keeper->Root : &Owner(); }
Ref<SceneObject> UnitManager::Model() const { return Keeper && Keeper->Model ? Keeper->Model : &Owner(); }

// ---------------------------------------------------------------- birth, death and return

void UnitManager::InitUnitManager(const DictionaryRef& parameters) {
  if (!parameters) return;
  HashCode = parameters->Get<int>(CloudMsgKey::HashCode);
  UnitFlag = parameters->Get<int>(CloudMsgKey::UnitFlag);
  Camp = parameters->Get<::Camp>(CloudMsgKey::Camp);
  UnitType = parameters->Get<Tarn::UnitType>(CloudMsgKey::UnitType);
  const bool named = parameters->Has(CloudMsgKey::NickName);
  NickName =
      named ? parameters->Get<std::string>(CloudMsgKey::NickName) : LanguageManager::GetValue(EnumName(UnitType));
  UnitManType = parameters->Get<Tarn::UnitManType>(CloudMsgKey::ManType);
  if (!Action) AddAction();
  targetManager = Keeper ? Keeper->MissileTarget : nullptr;
  if (Action) Action->InitUnitAction(this, parameters);
}

void UnitManager::AddAction() {
  const auto found = [&]<class T>(Ref<T> existing) -> Ref<UnitActionBase> {
    return existing ? existing : Ref<T>(&Owner().Add<T>());
  };
  if (UnitType == UnitType::Plane) {
    if (IsVirtual()) {
      Action = &Owner().Add<AIPlaneAction>();
    } else if (IsMyself()) {
      Action = &Owner().Add<PlayerPlaneAction>();
    } else {
      Action = &Owner().Add<MirrorPlaneAction>();
    }
  } else if (IsVirtual()) {
    if (UnitType == UnitType::CannonBattery) Action = found(Get<CannonBatteryAction>());
    if (UnitType == UnitType::MissileBattery) Action = found(Get<MissileBatteryAction>());
    if (UnitType == UnitType::Building) Action = &Owner().Add<NpcBuildingAction>();
  }
}

void UnitManager::BuildUnit(const DictionaryRef& parameters) { Build(parameters, false); }
void UnitManager::RebuildUnit(const DictionaryRef& parameters) { Build(parameters, true); }
void UnitManager::Build(const DictionaryRef& parameters, bool revive) {
  InitUnitManager(parameters);
  if (UnitType == UnitType::Plane && !parameters->Get<Ref<Tarn::PlaneProperty>>(CloudMsgKey::UnitProperty)) {
    throw ArgumentError("a plane can't be built without its numbers");
  }
  BattleContext::AddUnitToList(this);
  if (Keeper) Keeper->BuildUnit(parameters, revive);
  if (Action) Action->BuildUnit(parameters, revive);
  _isDestroy = false;
}

void UnitManager::DestroyUnit(const DictionaryRef& parameters) {
  if (_isDestroy) return;
  InitUnitManager(parameters);
  BattleContext::RemoveUnitFromList(this);
  if (Keeper) Keeper->DestroyUnit();
  if (Action) Action->DestroyUnit();
  _isDestroy = true;
  CaptureFlag = false;
}

void UnitManager::ResetUnit() {
  if (Keeper) Keeper->ResetUnit();
}
void UnitManager::UpdateUnitData(const DictionaryRef& data) {
  if (Action) Action->UpdateUnitData(data);
}
void UnitManager::ApplyDamage(int attackerHashCode, float damage, DamageSource damageSource, float& damageReduce) {
  Action->ApplyDamage(attackerHashCode, damage, damageSource, damageReduce);
}

// ---------------------------------------------------------------- what the unit does

void UnitManager::CannonFire(const DictionaryRef& parameters) {
  if (const auto action = Action.As<MirrorActionBase>()) action->CannonFire(parameters);
}
void UnitManager::MissileFire(const DictionaryRef& parameters) {
  if (const auto action = Action.As<MirrorActionBase>()) action->MissileFire(parameters);
}
void UnitManager::DecoyFire(const DictionaryRef& parameters) {
  if (const auto action = Action.As<MirrorPlaneAction>()) action->DecoyFire(parameters);
}
void UnitManager::ReleaseColorSmoke(const DictionaryRef& parameters) {
  if (const auto action = Action.As<MirrorPlaneAction>()) action->ReleaseColorSmoke(parameters);
}

float UnitManager::GetSpeed() const {
  const auto plane = Action.As<PlaneActionBase>();
  return plane ? plane->GetSpeed() : 0;
}
bool UnitManager::IsSpeedUp() const {
  const auto player = Action.As<PlayerPlaneAction>();
  return player && player->InSpeedUp();
}
