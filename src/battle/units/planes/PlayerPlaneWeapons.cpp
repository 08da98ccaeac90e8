#include <algorithm>

#include "app/Utils.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/FightConsumeMgr.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/MissileTarget.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/FlyController.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "battle/units/weapons/RateOfFire.h"
#include "battle/units/weapons/TargetLockerManager.h"
#include "config/CfgDataCollection.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/ProfileMgr.h"

// The weapons of the player's plane.

namespace {

bool IsFree(int weaponId) { return CfgDataCollection::Get<WeaponPriceCfgData>()->IsFreeWeapon(weaponId); }
/// Bought, and the player has none left.
bool IsUsedUp(int weaponId) { return !IsFree(weaponId) && ProfileMgr::Get<WeaponProfile>()->GetAmount(weaponId) < 1; }

}  // namespace

// ---------------------------------------------------------------- cannon

void PlayerPlaneAction::CannonPress(bool isPressed) {
  if (!IsAlive()) return;
  if (!isPressed) {
    if (std::exchange(_isCannonButtonHoldOn, false)) SendFinishCannonFireEvent();
  } else if (_cannonLeftTime > 0) {
    consumeCannonAmount = 0;
    _isCannonButtonHoldOn = _isBurstOpen = true;
    LastCannonFireId++;
    TellOfBurst(true, _cannonLeftTime);
  }
}

void PlayerPlaneAction::CannonFire() {
  if (IsCannonFiring()) {
    _cannonLeftTime -= Clock::Frame();
    if (IsShotDue(_lastCannonLanchTime, CannonProperty->SparkInterval)) Shoot();
  } else if (_cannonLeftTime <= 0 && !_isCannonColing) {
    BeginCooling();
  }
  _keeper->SwithGunFire(IsCannonFiring());
}

void PlayerPlaneAction::Shoot() {
  const auto second = _keeper->CannonGun2();
  const auto muzzle = second && !_isCannonFireLeft ? second : _keeper->CannonGun();
  _isCannonFireLeft = !second || !_isCannonFireLeft;
  CannonFire_Base(UnitManager, CannonProperty, muzzle->Position(), muzzle->Rotation(), LastCannonFireId, true);

  const int weaponId = CannonProperty->Id;
  Messenger::Broadcast("PlayerFireCannon", weaponId, MessengerMode::DontRequireListener);
  FightConsumeMgr::ConsumeWeapon(weaponId, 1);
  consumeCannonAmount++;
  if (IsInTutorial() || IsFree(weaponId) || --CannonProperty->Count >= 1) return;
  SendFinishCannonFireEvent();
  _cannonLeftTime = 0;
  SwitchCannon();
}

void PlayerPlaneAction::BeginCooling() {
  if (_isCannonButtonHoldOn) SendFinishCannonFireEvent();
  _isCannonColing = true;
  CallLater(&PlayerPlaneAction::CannonColingCompleted, CannonProperty->ColdTime);
}
void PlayerPlaneAction::CannonColingCompleted() {
  _isCannonColing = false;
  _cannonLeftTime = CannonProperty->HotTime;
  if (_isCannonButtonHoldOn) CannonPress(true);
}
void PlayerPlaneAction::RecoverCannonLeftTime() {
  if (IsCannonFiring() || _cannonLeftTime <= 0) return;
  _cannonLeftTime = std::min(_cannonLeftTime + Clock::Frame(), CannonProperty->HotTime);
}

/// Overheating and the player's finger both end a burst. The other clients hear of it once.
void PlayerPlaneAction::SendFinishCannonFireEvent() {
  if (std::exchange(_isBurstOpen, false)) TellOfBurst(false, _cannonLeftTime, consumeCannonAmount);
}

bool PlayerPlaneAction::IsCannonFiring() const { return _isCannonButtonHoldOn && _cannonLeftTime > 0; }
float PlayerPlaneAction::GetCannonProgress() const {
  return std::clamp((CannonProperty->HotTime - _cannonLeftTime) / CannonProperty->HotTime, 0.f, 1.f);
}

// ---------------------------------------------------------------- missiles

void PlayerPlaneAction::OnMissileFire1() { MissileFire(WeaponType::Missile); }
void PlayerPlaneAction::OnMissileFire2() { MissileFire(WeaponType::MissileGr); }
void PlayerPlaneAction::MissileFire(WeaponType missileType) {
  if (!IsAlive()) return;
  std::vector<Ref<MissileTarget>> targets;  // a copy: a shot may change the list
  if (targetLockerManager) {
    targets = missileType == WeaponType::MissileGr ? targetLockerManager->GetGroundTargets()
                                                   : targetLockerManager->GetAirTargets();
  }
  if (targets.empty()) InternalFireMissile(missileType, nullptr);
  for (const auto& target : targets) InternalFireMissile(missileType, target ? target->UnitManager : nullptr);
}

void PlayerPlaneAction::InternalFireMissile(WeaponType missileType, const Ref<::UnitManager>& missileTarget) {
  const bool atGround = missileType == WeaponType::MissileGr;
  if (atGround ? !IsMissileGrReady() : !IsMissileReady()) return;
  const Ref<Tarn::MissileProperty> missile = atGround ? MissilePropertyToGround : MissilePropertyToAir;
  const bool isLeft = atGround ? LeftMissileGrReloaded() : LeftMissileReloaded();
  const int index = atGround ? 1 : 0;
  const auto mount = isLeft ? _keeper->LeftMissile(index) : _keeper->RightMissile(index);
  if (!missile || !mount) return Log::Error("The plane has no such missile, or no place for it.");

  const int fireId = atGround ? ++LastMissileGrFireId : ++LastMissileFireId;
  MissileFire_Base(fireId, UnitManager, missile, flyController->powerSystem.currentSpeed,
                   glm::vec3(flyController->flySystem.currentRotateSpeed, 0), mount->Position(), Owner().Rotation(),
                   missileTarget, true);
  double& fired = atGround ? (isLeft ? LeftMissileGrFireTime : RightMissileGrFireTime)
                           : (isLeft ? LeftMissileFireTime : RightMissileFireTime);
  fired = Clock::Game();
  if (!atGround) Messenger::Broadcast("PlayerFireMissile", missile->Id, MessengerMode::DontRequireListener);
  TellOfMissile(missile, fireId, missileTarget, isLeft);

  if (IsInTutorial()) return;
  missile->Count--;
  FightConsumeMgr::ConsumeWeapon(missile->Id, 1);
  if (IsUsedUp(missile->Id)) atGround ? SwitchGroundMissile() : SwitchAirMissile();
}

bool PlayerPlaneAction::IsReloaded(double fireTime, const Ref<Tarn::MissileProperty>& missile) const {
  return missile && Clock::Game() - fireTime > missile->ReloadTime;
}
bool PlayerPlaneAction::LeftMissileReloaded() const { return IsReloaded(LeftMissileFireTime, MissilePropertyToAir); }
bool PlayerPlaneAction::RightMissileReloaded() const { return IsReloaded(RightMissileFireTime, MissilePropertyToAir); }
bool PlayerPlaneAction::LeftMissileGrReloaded() const {
  return IsReloaded(LeftMissileGrFireTime, MissilePropertyToGround);
}
bool PlayerPlaneAction::RightMissileGrReloaded() const {
  return IsReloaded(RightMissileGrFireTime, MissilePropertyToGround);
}
bool PlayerPlaneAction::IsMissileReady() const { return LeftMissileReloaded() || RightMissileReloaded(); }
bool PlayerPlaneAction::IsMissileGrReady() const { return LeftMissileGrReloaded() || RightMissileGrReloaded(); }
void PlayerPlaneAction::ReloadMissile() {
  _keeper->SetMissileModeVisible(LeftMissileReloaded(), 0, true);
  _keeper->SetMissileModeVisible(LeftMissileGrReloaded(), 1, true);
  _keeper->SetMissileModeVisible(RightMissileReloaded(), 0, false);
  _keeper->SetMissileModeVisible(RightMissileGrReloaded(), 1, false);
}

// ---------------------------------------------------------------- flares

bool PlayerPlaneAction::IsDecoyReady() const {
  return DecoyProperty && Clock::Game() - _lastFireDecoyTime > DecoyProperty->ColdTime;
}
void PlayerPlaneAction::OnDecoyFire() {
  if (!IsAlive() || !IsDecoyReady()) return;
  LastDecoyFireId++;
  DecoyFire_Base();
  _lastFireDecoyTime = Clock::Game();
  const int weaponId = DecoyProperty->Id;
  DecoyProperty->Count--;
  FightConsumeMgr::ConsumeWeapon(weaponId, 1);
  TellOfDecoy();
  if (!IsFree(weaponId) && DecoyProperty->Count < 1) SwitchDecoy();
}

// ---------------------------------------------------------------- free weapons

void PlayerPlaneAction::TrySwitchWeapon() {
  if (IsInTutorial()) return;
  const auto isUsedUp = [](const auto& weapon) { return weapon && IsUsedUp(weapon->Id); };
  if (isUsedUp(MissilePropertyToGround)) SwitchGroundMissile();
  if (isUsedUp(MissilePropertyToAir)) SwitchAirMissile();
  if (isUsedUp(CannonProperty)) SwitchCannon();
  if (isUsedUp(DecoyProperty)) SwitchDecoy();
}
void PlayerPlaneAction::SwitchAirMissile() {
  if (!freeMissilePropertyToAir) return;
  MissilePropertyToAir = freeMissilePropertyToAir;
  _keeper->AssemblyMissile(MissilePropertyToAir->Id, PlaneProperty->Id, false);
  RefreshTargetLockerManagerPara();
}
void PlayerPlaneAction::SwitchGroundMissile() {
  if (!freeMissilePropertyToGround) return;
  MissilePropertyToGround = freeMissilePropertyToGround;
  _keeper->AssemblyMissileGr(MissilePropertyToGround->Id, PlaneProperty->Id, false);
  RefreshTargetLockerManagerPara();
}
void PlayerPlaneAction::SwitchCannon() {
  if (!freeCannonProperty) return;
  CannonProperty = freeCannonProperty;
  _keeper->AssemblyGunFire(CannonProperty->Id, PlaneProperty->Id);
}
void PlayerPlaneAction::SwitchDecoy() {
  if (freeDecoyProperty) DecoyProperty = freeDecoyProperty;
}

// ---------------------------------------------------------------- targets

Ref<SceneObject> PlayerPlaneAction::LockedTarget() const { return airMissileLockedTarget; }
Ref<SceneObject> PlayerPlaneAction::GroundMissileLockedTarget() const { return groundMissileLockedTarget; }
void PlayerPlaneAction::SetAirMissileLockedTarget(const Ref<SceneObject>& target) { airMissileLockedTarget = target; }
void PlayerPlaneAction::SetGroundMissileLockedTarget(const Ref<SceneObject>& target) {
  groundMissileLockedTarget = target;
}
Ref<UnitManager> PlayerPlaneAction::AirMissileGlobalTarget() const { return airMissileGlobalTarget; }
Ref<UnitManager> PlayerPlaneAction::GroundMissileGlobalTarget() const { return groundMissileGlobalTarget; }
void PlayerPlaneAction::RefreshTargetLockerManagerPara() {
  if (targetLockerManager) targetLockerManager->SetPara(this, MissilePropertyToAir, MissilePropertyToGround);
}

/// The plane keeps a target as long as a missile can reach it and the player sees it.
void PlayerPlaneAction::AutoChangeTarget() {
  const auto choose = [&](Ref<::UnitManager>& target, const Ref<Tarn::MissileProperty>& missile) {
    if (!missile || !IsTarget(target, missile->LockDistance)) target = missile ? FindTarget(missile) : nullptr;
  };
  choose(airMissileGlobalTarget, MissilePropertyToAir);
  choose(groundMissileGlobalTarget, MissilePropertyToGround);
  BattleContext::GlobalTarget = airMissileGlobalTarget;
}

bool PlayerPlaneAction::IsTarget(const Ref<::UnitManager>& unit, float lockDistance) const {
  const auto root = unit && unit->IsAlive() && unit->Keeper ? unit->Keeper->Root : nullptr;
  if (!root || glm::distance(root->Position(), Owner().Position()) > lockDistance) return false;
  return CameraManager::Exist() && Tarn::Utils::IsObjInCameraView(root, CameraManager::Inst()->CurrentCamera());
}

Ref<UnitManager> PlayerPlaneAction::FindTarget(const Ref<Tarn::MissileProperty>& missile) const {
  Ref<::UnitManager> best;
  float nearest = missile->LockDistance;
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (!unit || unit == UnitManager || BattleContext::IsPlayerTeamate(unit->Camp)) continue;
    if (!unit->targetManager || !unit->targetManager->CanBeLockedBy(missile->TargetType)) continue;
    if (!IsTarget(unit, nearest)) continue;
    best = unit;
    nearest = glm::distance(unit->Owner().Position(), Owner().Position());
  }
  return best;
}
