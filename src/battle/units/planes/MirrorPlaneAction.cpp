/*
 * Runs a plane by what can be seen of it: each update works out its speed from the way it covered,
 * starts or ends the damage smoke by its HP, and puts fired missiles back below the wings. Firing
 * and updating share the four fire times of the base class: a shot hides the missile and notes the
 * time, and a later update shows it again.
 */
#include "battle/units/planes/MirrorPlaneAction.h"

#include "battle/presentation/effects/hits/PlaneSmokeControl.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlaneHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "net/realtime/CloudMsgKey.h"

using ObjectPooling::GenericPoolManager;

void MirrorPlaneAction::InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) {
  PlaneActionBase::InitUnitAction(unitManager, parameters);
  // Stays null if the keeper is of another kind; the missile code then leaves the model alone.
  _planeHierarchyKeeper = Keeper.As<Tarn::PlaneHierarchyKeeper>();
}
void MirrorPlaneAction::BuildUnit(const DictionaryRef& parameters, bool revive) {
  PlaneActionBase::BuildUnit(parameters, revive);
  // The base has to read PlaneProperty first. With 1000 HP, the smoke starts below 300.
  _smokeThresholdHP = PlaneProperty->HP * 0.3f;
}
void MirrorPlaneAction::DestroyUnit() {
  PlaneActionBase::DestroyUnit();
  // The smoke belongs to a pool, so it must be given back when the plane goes.
  HidePlaneSmoke();
}

void MirrorPlaneAction::Update() {
  PlaneActionBase::Update();
  MeasureSpeed();
  ShowDamage();
  if (!_planeHierarchyKeeper) return;
  const auto showAgain = [&](double fired, int index, bool isLeft) {
    // A missile fired at 50 s stays hidden up to 51 s. One that was never fired has the time -1000
    // and passes at once, and so does a shown one in each frame, which is why showing must cost
    // little.
    if (Clock::Real() - fired <= MissileModeDisappearTime) return;
    _planeHierarchyKeeper->SetMissileModeVisible(true, index, isLeft);
  };
  // Index 0 is the missile against air targets, 1 the one against ground targets.
  showAgain(LeftMissileFireTime, 0, true);
  showAgain(RightMissileFireTime, 0, false);
  showAgain(LeftMissileGrFireTime, 1, true);
  showAgain(RightMissileGrFireTime, 1, false);
}

void MirrorPlaneAction::MeasureSpeed() {
  // Between two measurements the last speed stands, so that it doesn't jump with the length of a
  // frame.
  if (Clock::Game() - _lastMeasureSpeedTime <= MeasureSpeedInterval) return;
  _lastMeasureSpeedTime = Clock::Game();
  _nowSpeed = glm::distance(Owner().Position(), _lastPosition) / MeasureSpeedInterval;
  _lastPosition = Owner().Position();
}
float MirrorPlaneAction::GetSpeed() {
  // Below 0.01 the plane counts as standing. Without a PlaneProperty there is no cruising speed to
  // give, and the measured one is returned.
  return _nowSpeed >= 0.01f || !PlaneProperty ? _nowSpeed : PlaneProperty->NormalSpeed;
}

// Smoke starts below the threshold and ends above it; at exactly the threshold it stays as it is.
void MirrorPlaneAction::ShowDamage() {
  // A plane that has just been destroyed still gets the rest of its last frame.
  if (HP < _smokeThresholdHP && !_planeSmokeControl && IsAlive()) {
    _planeSmokeControl = GenericPoolManager<PlaneSmokeControl>::Inst()->CreatePooled(Owner().Position(), {1, 0, 0, 0});
    // The pool may give nothing; the next update then tries again.
    if (_planeSmokeControl) _planeSmokeControl->Target = Keeper->Model;
  }
  if (HP > _smokeThresholdHP) HidePlaneSmoke();
}
void MirrorPlaneAction::HidePlaneSmoke() {
  if (!_planeSmokeControl) return;
  // Let go of the model before the pool takes the smoke back, or it would keep pointing at this
  // plane.
  _planeSmokeControl->Target = nullptr;
  GenericPoolManager<PlaneSmokeControl>::Inst()->DestroyPooled(_planeSmokeControl);
  _planeSmokeControl = nullptr;
}

// Does more than look up a place: it also hides the missile below that wing and starts the time
// after which Update shows it again. Call it once for a shot.
glm::vec3 MirrorPlaneAction::GetMissileFirePosition(int weaponId, bool isLeft) {
  if (!_planeHierarchyKeeper) return PlaneActionBase::GetMissileFirePosition(weaponId, isLeft);
  const auto weapon = CfgDataCollection::Get<WeaponAttrCfgData>()->GetWeaponAttr(weaponId);
  // A weapon that the table doesn't know counts as one against air targets.
  const int index = weapon && weapon->WType == WeaponType::MissileGr ? 1 : 0;
  _planeHierarchyKeeper->SetMissileModeVisible(false, index, isLeft);
  if (index == 0) {
    (isLeft ? LeftMissileFireTime : RightMissileFireTime) = Clock::Real();
  } else {
    (isLeft ? LeftMissileGrFireTime : RightMissileGrFireTime) = Clock::Real();
  }
  const auto mount = isLeft ? _planeHierarchyKeeper->LeftMissile(index) : _planeHierarchyKeeper->RightMissile(index);
  // A model without this mount fires from the place that the base class gives.
  return mount ? mount->Position() : PlaneActionBase::GetMissileFirePosition(weaponId, isLeft);
}

void MirrorPlaneAction::DecoyFire(const DictionaryRef&) { DecoyFire_Base(); }
void MirrorPlaneAction::ReleaseColorSmoke(const DictionaryRef& parameters) {
  ReleaseColorSmoke_Base(parameters->Get<int>(CloudMsgKey::ColorSmokeId),
                         parameters->Get<int>(CloudMsgKey::ColorSmokeReleaseResult),
                         parameters->Get<float>(CloudMsgKey::CannonLeftTime));
}
