/*
 * Points a missile battery straight at its target and launches a missile whenever the reload time
 * is over. Update searches while no living target is held; otherwise it aims, which may drop the
 * target, and then fires. A launch is also told to the other clients, and the keeper hides the
 * loaded missile on the model for a while.
 */
#include "battle/units/batteries/MissileBatteryAction.h"

#include "battle/units/MissileProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/batteries/MissileBatteryHierarchyKeeper.h"
#include "battle/units/batteries/VirtualBarrel.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "net/realtime/CloudMsgKey.h"

float MissileBatteryAction::Range() const { return MissilePropertyToAir->LockDistance; }
glm::vec3 MissileBatteryAction::GetMissileFirePosition(int, bool) { return VirtualBarrel->muzzleTrans->Position(); }
glm::quat MissileBatteryAction::GetMissileFireRotation(int, bool) { return VirtualBarrel->muzzleTrans->Rotation(); }

void MissileBatteryAction::BuildUnit(const DictionaryRef& parameters, bool revive) {
  BatteryActionBase::BuildUnit(parameters, revive);
  MissilePropertyToAir = parameters->Get<Ref<Tarn::MissileProperty>>(CloudMsgKey::MissileProperty);
  _reloadTime = Vary(MissilePropertyToAir->ReloadTime);
}

void MissileBatteryAction::Update() {
  if (!IsOnDuty()) return;
  if (!target || !target->IsAlive()) return SearchTarget();
  AimTarget();
  if (target) FireToTarget();
}

void MissileBatteryAction::SearchTarget() { target = FindTarget(); }
void MissileBatteryAction::AimTarget() {
  if (IsInRange(target)) {
    VirtualBarrel->AimAtTargetPos(PlaceOf(target));
  } else {
    target = nullptr;
  }
}
void MissileBatteryAction::FireToTarget() {
  if (Clock::Game() < _lastFireTime + _reloadTime) return;
  MissileFire();
  _lastFireTime = Clock::Game();
  // A new random time for each launch keeps the rhythm uneven.
  _reloadTime = Vary(MissilePropertyToAir->ReloadTime);
}

void MissileBatteryAction::MissileFire() {
  // Raised first, so that the launch and the message about it carry the same id.
  LastMissileFireId++;
  MissileFire_Base(LastMissileFireId, UnitManager, MissilePropertyToAir, 0, glm::vec3(0),
                   GetMissileFirePosition(0, true), LaunchRotation(), target, true);
  TellOfMissile(MissilePropertyToAir, LastMissileFireId, target, true);
  const auto keeper = BatteryHierarchyKeeper.As<Tarn::MissileBatteryHierarchyKeeper>();
  // FireToTarget draws the next reload time only after this, so the value is the one just waited
  // for: after 10 seconds the launcher looks empty for 6.
  if (keeper) keeper->ReloadMissileModel(0.6f * _reloadTime);
}

/// 10 to 14 degrees off the target, any way.
glm::quat MissileBatteryAction::LaunchRotation() const {
  const glm::vec3 way = PlaceOf(target) - Owner().Position();
  // The random roll about the line of sight chooses to which side the missile starts.
  const glm::quat around = LookRotation(way) * Euler(0, 0, Random::Range(0.f, 360.f));
  const auto off = glm::radians(static_cast<float>(Random::Range(10, 15)));
  // At a distance of 1000 and 10 degrees, the point lies about 176 to the side of the target.
  const glm::vec3 aside = around * glm::vec3(1, 0, 0) * (glm::length(way) * std::tan(off));
  return LookRotation(PlaceOf(target) + aside - VirtualBarrel->muzzleTrans->Position());
}
