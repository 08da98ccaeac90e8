#include "battle/units/MirrorActionBase.h"

#include "battle/flow/BattleContext.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/RateOfFire.h"
#include "config/CfgDataCollection.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "engine/object/Clock.h"
#include "net/realtime/CloudMsgKey.h"

void MirrorActionBase::DestroyUnit() {
  UnitActionBase::DestroyUnit();
  IsRemoteCannonPressed = false;
  _cannonContinueTime = 0;
}

void MirrorActionBase::CannonFire(const DictionaryRef& parameters) {
  const int fireId = (*parameters)[CloudMsgKey::FireId].As<int>();
  const auto leftTime = (*parameters)[CloudMsgKey::CannonLeftTime].As<float>();
  const bool pressed = (*parameters)[CloudMsgKey::IsCannonPressed].As<bool>();
  if (fireId < LastCannonFireId) return;  // an older command that has come late
  LastCannonFireId = fireId;
  _cannonLeftTime = leftTime;
  IsRemoteCannonPressed = pressed;
  _cannonContinueTime = 0;
}

void MirrorActionBase::Update() {
  if (!IsRemoteCannonPressed || !CannonProperty) return;
  if (_cannonContinueTime > _cannonLeftTime) {
    IsRemoteCannonPressed = false;
  } else if (IsShotDue(_lastCannonLanchTime, CannonProperty->SparkInterval)) {
    CannonFire_Base(UnitManager, CannonProperty, GetCannonFirePosition(), GetCannonFireRotation(), LastCannonFireId,
                    false);
    _cannonContinueTime += Clock::Frame();
  }
}

void MirrorActionBase::MissileFire(const DictionaryRef& parameters) {
  LastMissileFireId = (*parameters)[CloudMsgKey::FireId].As<int>();
  const int weaponId = parameters->Get<int>(CloudMsgKey::WeaponId);
  const bool isLeft = parameters->Get<bool>(CloudMsgKey::IsLeftMissile);
  const auto weapon = CfgDataCollection::Get<WeaponAttrCfgData>()->GetWeaponAttr(weaponId);
  if (!weapon) return;
  const auto& property = weapon->WType == WeaponType::Missile ? MissilePropertyToAir : MissilePropertyToGround;
  if (!property) return;
  const auto target = BattleContext::GetUnit(parameters->Get<int>(CloudMsgKey::TargetHashCode));
  MissileFire_Base(LastMissileFireId, UnitManager, property, 0, glm::vec3(0), GetMissileFirePosition(weaponId, isLeft),
                   GetMissileFireRotation(weaponId, isLeft), target, false);
}

glm::vec3 MirrorActionBase::GetMissileFirePosition(int, bool) { return Owner().Position(); }
glm::quat MirrorActionBase::GetMissileFireRotation(int, bool) { return Owner().Rotation(); }
glm::vec3 MirrorActionBase::GetCannonFirePosition() { return Owner().Position(); }
glm::quat MirrorActionBase::GetCannonFireRotation() { return Owner().Rotation(); }
