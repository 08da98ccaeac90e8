/*
 * Runs one locker for air missiles and one for ground missiles, and hands the plane what each has
 * locked, every frame. The lockers call back into this class to learn whether a target can be
 * locked, how far away it is and how well the plane resists interference. Both measure from the
 * owner's position. `SetPara` has to supply the plane before `Update` does anything.
 */
#include "battle/units/weapons/TargetLockerManager.h"

#include <algorithm>
#include <limits>

#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/MissileTarget.h"
#include "battle/units/UnitManager.h"
#include "battle/units/UnitProperty.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "core/LayerMgr.h"
#include "core/events/Messenger.h"
#include "engine/object/Maths.h"
#include "engine/physics/Raycast.h"
#include "engine/render/Camera.h"

using Tarn::TargetType;

void TargetLockerManager::Awake() {
  Messenger::AddListener("MissileTargetManagerDestroy", this, &TargetLockerManager::OnMissileTargetManagerDestroy);
}
// Either locker may hold the target that goes away, so both are told; a locker that doesn't hold
// it ignores the message.
void TargetLockerManager::OnMissileTargetManagerDestroy(const Ref<MissileTarget>& targetManager) {
  airTargetLocker.NotifyDestroy(targetManager);
  groundTargetLocker.NotifyDestroy(targetManager);
}

// Either missile may be null: that locker then lets go and stays idle, while the other works on.
void TargetLockerManager::SetPara(const Ref<PlayerPlaneAction>& playerPlaneAction,
                                  const Ref<Tarn::MissileProperty>& airMissileProperty,
                                  const Ref<Tarn::MissileProperty>& groundMissileProperty) {
  this->playerPlaneAction = playerPlaneAction;
  airTargetLocker.SetPara(airMissileProperty);
  groundTargetLocker.SetPara(groundMissileProperty);
}

void TargetLockerManager::Update() {
  // The lockers use the plane without a check of their own, so they must not run before it is set.
  if (!playerPlaneAction) return;
  airTargetLocker.SearchTargets();
  groundTargetLocker.SearchTargets();
  // This is passed on in every frame, null included, so the plane also learns when a lock is lost.
  playerPlaneAction->SetAirMissileLockedTarget(airTargetLocker.GetFirstLockedTargetTrans());
  playerPlaneAction->SetGroundMissileLockedTarget(groundTargetLocker.GetFirstLockedTargetTrans());
}

const std::vector<Ref<MissileTarget>>& TargetLockerManager::GetAirTargets() const {
  return airTargetLocker.GetTargets();
}
const std::vector<Ref<MissileTarget>>& TargetLockerManager::GetGroundTargets() const {
  return groundTargetLocker.GetTargets();
}

// ---------------------------------------------------------------- who can be locked

bool TargetLockerManager::IsMatchTarget(TargetType targetType, TargetType attackerCareType) {
  return attackerCareType == TargetType::Both || attackerCareType == targetType;
}

// The cheap tests come first and the raycast last, so a ray is cast only for a target that passes
// everything else.
bool TargetLockerManager::Canlock(const Ref<SceneObject>& trans, const Ref<MissileTarget>& tgt,
                                  TargetType careTargetType) const {
  const auto camera = CameraManager::Viewer();
  const auto unit = tgt ? tgt->UnitManager : nullptr;
  if (!camera || !trans || !unit || !unit->Action || !IsMatchTarget(tgt->targetType, careTargetType)) return false;
  const auto property = unit->Action->UnitProperty;
  // The target's interference shortens the range and the plane's resistance offsets it. With 0.5
  // against 0.2, 0.3 remains, and a range of 1000 shrinks to 700. Resistance beyond the
  // interference gains nothing, since the factor stops at 1.
  const float interference = (property ? property->InterferLockDistance : 0) - AntiInterference();
  const float distance = GetDistance(trans);
  // Written as a negated "less than", so a distance that is not a number is refused as well.
  if (!(distance < LockDistance(tgt->targetType) * std::min(1 - interference, 1.f))) return false;

  const glm::vec3 way = trans->Position() - Owner().Position();
  // The dot product keeps out everything beside or behind the plane, however wide the field of
  // view is. It also ends the test for a target at the very same position, before an angle to a
  // zero vector is asked for.
  const bool isAhead = glm::dot(way, Owner().Forward()) > 0 && Angle(way, Owner().Forward()) < camera->FieldOfView;
  // The ray ends at the target, so a hill behind it doesn't matter, and with the terrain mask
  // other units don't block the view.
  return isAhead && !Raycast(Owner().Position(), way, distance, Tarn::LayerMgr::LayerMask_Terrain);
}
float TargetLockerManager::LockDistance(TargetType targetType) const {
  // A missile that is absent has range 0, and no distance is less than that, so nothing can be
  // locked with it.
  const auto of = [](const TargetLocker& locker) { return locker.Missile() ? locker.Missile()->LockDistance : 0; };
  if (targetType == TargetType::Ground) return of(groundTargetLocker);
  // For any other type the longer of the two ranges counts: 800 and 1200 give 1200.
  return targetType == TargetType::Air ? of(airTargetLocker) : std::max(of(airTargetLocker), of(groundTargetLocker));
}
float TargetLockerManager::GetDistance(const Ref<SceneObject>& targetTrans) const {
  // Without a target the distance is the largest float, so a comparison with a range fails and no
  // caller needs a special case.
  return targetTrans ? glm::distance(targetTrans->Position(), Owner().Position()) : std::numeric_limits<float>::max();
}
float TargetLockerManager::AntiInterference() const {
  const auto property = playerPlaneAction ? playerPlaneAction->UnitProperty : nullptr;
  return property ? property->AntiInterference : 0;
}
