/*
 * Aims a cannon battery ahead of its target and fires in bursts. On duty, Update aims and fires at
 * a living target or looks for a new one, then may add a tracer; LateUpdate follows the target's
 * movement, from which the next aim takes its lead. _phaseLeft and _isCooling time burst and
 * pause, while _isFiring says whether a burst has been started and not yet stopped. BuildUnit must
 * run before all this, since range, speed and timing come from CannonProperty.
 */
#include "battle/units/batteries/CannonBatteryAction.h"

#include "battle/units/CannonProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/batteries/VirtualBarrel.h"
#include "battle/units/weapons/FakeBullet.h"
#include "battle/units/weapons/RateOfFire.h"
#include "config/CfgDataCollection.h"
#include "config/settings/AppCfgData.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"
#include "net/realtime/CloudMsgKey.h"

float CannonBatteryAction::Range() const { return CannonProperty->Distance; }
glm::vec3 CannonBatteryAction::GetCannonFirePosition() { return VirtualBarrel->muzzleTrans->Position(); }
glm::quat CannonBatteryAction::GetCannonFireRotation() { return VirtualBarrel->muzzleTrans->Rotation(); }

void CannonBatteryAction::BuildUnit(const DictionaryRef& parameters, bool revive) {
  BatteryActionBase::BuildUnit(parameters, revive);
  CannonProperty = parameters->Get<Ref<Tarn::CannonProperty>>(CloudMsgKey::CannonProperty);
  // Starts with a pause of random length, so batteries built together don't fire in step.
  _phaseLeft = Vary(CannonProperty->ColdTime);
  _isCooling = true;
}
void CannonBatteryAction::DestroyUnit() {
  BatteryActionBase::DestroyUnit();
  _isFiring = false;
}

void CannonBatteryAction::Update() {
  BatteryActionBase::Update();
  if (!IsOnDuty()) return;
  if (target && target->IsAlive()) {
    AimTarget();
    // AimTarget clears a target that has left the range, so it has to be tested again.
    if (target) FireToTarget();
  } else {
    target = FindTarget();
  }
  TrySpawnFakeBullet();
}

void CannonBatteryAction::LateUpdate() {
  if (_aimedAt && !_aimedAt->IsAlive()) _aimedAt = nullptr;
  if (_aimedAt) _speed.Follow(PlaceOf(_aimedAt));
}

void CannonBatteryAction::CheckObstacleBetweenTarget() {
  BatteryActionBase::CheckObstacleBetweenTarget();
  if (_fakeBulletTarget && HasObstacle(_fakeBulletTarget)) _fakeBulletTarget = nullptr;
}

/// Where the target will be when the bullets are there.
void CannonBatteryAction::AimTarget() {
  const glm::vec3 place = PlaceOf(target);
  // The speed measured on the old target would give a wrong lead for the new one, so it starts
  // afresh.
  if (std::exchange(_aimedAt, target) != target) _speed = {};
  if (!IsInRange(target)) {
    target = _aimedAt = nullptr;
    return;
  }
  // At a distance of 1000 and a bullet speed of 500, the flight takes 2 seconds; a target that
  // moves 100 per second is led by 200.
  const float seconds = glm::distance(place, GetCannonFirePosition()) / CannonProperty->Speed;
  VirtualBarrel->AimAtTargetPos(place + _speed.PerSecond() * seconds);
  _fakeBulletTarget = target;
}

// The phase runs down only while a target is in range, because Update calls this only then.
void CannonBatteryAction::FireToTarget() {
  if (_phaseLeft > 0) {
    _phaseLeft -= Clock::Frame();
  } else {
    // _isCooling still names the phase that has just ended: after a pause comes HotTime, after a
    // burst a varied ColdTime.
    _phaseLeft = _isCooling ? CannonProperty->HotTime : Vary(CannonProperty->ColdTime);
    _isCooling = !_isCooling;
  }
  // A burst that is still marked as firing goes on, so that it is stopped below when the next shot
  // would be due.
  if (_isCooling && !_isFiring) return;
  if (!IsShotDue(_lastFireTime, CannonProperty->SparkInterval)) return;
  if (_isCooling) return CannonFireStop();
  if (!_isFiring) CannonFireStart();
  CannonFire();
}

void CannonBatteryAction::CannonFireStart() {
  _isFiring = true;
  // The bullets of one burst share this id.
  LastCannonFireId++;
  TellOfBurst(true, CannonProperty->HotTime + 1);
}
void CannonBatteryAction::CannonFireStop() {
  _isFiring = false;
  TellOfBurst(false, CannonProperty->HotTime + 1);
}
void CannonBatteryAction::CannonFire() {
  CannonFire_Base(UnitManager, CannonProperty, GetCannonFirePosition(), GetCannonFireRotation(), LastCannonFireId,
                  true);
}

void CannonBatteryAction::TrySpawnFakeBullet() {
  const AppCfgData& settings = *CfgDataCollection::Get<AppCfgData>();
  if (!settings.DisplayFakeBullet || Clock::Game() < _nextFakeBulletTime) return;
  // Set before the search, so that a battery without a target searches for tracers once per
  // interval and not every frame.
  _nextFakeBulletTime = Clock::Game() + Random::Range(settings.FakeBulletMinItv, settings.FakeBulletMaxItv);
  if (!_fakeBulletTarget) _fakeBulletTarget = FindTarget();
  const auto range = static_cast<float>(settings.FakeBulletRange);
  if (!_fakeBulletTarget || glm::distance(PlaceOf(_fakeBulletTarget), Owner().Position()) >= range) {
    _fakeBulletTarget = nullptr;
    return;
  }
  const SceneObject& muzzle = *VirtualBarrel->muzzleTrans;
  const glm::vec3 aside = Random::OnSphere() * static_cast<float>(settings.FakeBulletRandomArea);
  // The tracer follows the barrel with some random spread; its target only decides whether one is
  // drawn.
  FakeBullet::Spawn(CannonProperty->Id, muzzle.Position(), muzzle.Position() + muzzle.Forward() * range + aside);
}
