#include "battle/units/OffensiveUnitActionBase.h"

#include <algorithm>

#include "battle/units/CannonProperty.h"
#include "battle/units/Game.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/BulletMove.h"
#include "battle/units/weapons/MissileTrace.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "net/realtime/CloudMsgKey.h"

using ObjectPooling::GenericPoolManager;

OffensiveUnitActionBase::OffensiveUnitActionBase()
    : CannonFireParameters(std::make_shared<Dictionary>()), MissileFireParameters(std::make_shared<Dictionary>()) {}

void OffensiveUnitActionBase::BuildUnit(const DictionaryRef& parameters, bool revive) {
  UnitActionBase::BuildUnit(parameters, revive);
  GoOnCounting(LastCannonFireId, *parameters, CloudMsgKey::CannonFireId);
  GoOnCounting(LastMissileFireId, *parameters, CloudMsgKey::MissileFireId);
  GoOnCounting(LastMissileGrFireId, *parameters, CloudMsgKey::MissileGrFireId);
}
void OffensiveUnitActionBase::GoOnCounting(int& lastId, const Dictionary& parameters, uint8_t key) const {
  const int told = parameters.Get<int>(key);
  lastId = UnitManager->IsMirror() ? told : std::max(lastId, told);
}

void OffensiveUnitActionBase::CannonFire_Base(const Ref<::UnitManager>& attacker,
                                              const Ref<Tarn::CannonProperty>& cannonProperty, glm::vec3 position,
                                              const glm::quat& rotation, int fireId, bool isLocal) {
  const auto spread = Euler(Random::InSphere());
  const auto bullet = GenericPoolManager<BulletMove>::Inst()->CreatePooled(position, rotation * spread);
  if (bullet) bullet->InitBullet(attacker, cannonProperty, fireId, isLocal);
}

void OffensiveUnitActionBase::MissileFire_Base(int fireId, const Ref<::UnitManager>& unitManager,
                                               const Ref<Tarn::MissileProperty>& missileProperty, float startSpeed,
                                               glm::vec3 rotateSpeed, glm::vec3 position, const glm::quat& rotation,
                                               const Ref<::UnitManager>& missileTarget, bool isLocal) {
  const auto missile = GenericPoolManager<MissileTrace>::Inst()->CreatePooled(position, rotation);
  if (!missile) return;
  missile->SetUp(fireId, unitManager, missileProperty, startSpeed, rotateSpeed, missileTarget, isLocal);
}

void OffensiveUnitActionBase::TellOfBurst(bool isPressed, float leftTime, int consumed) {
  Dictionary& record = *CannonFireParameters;
  record.Set(CloudMsgKey::HashCode, UnitManager->HashCode);
  record.Set(CloudMsgKey::WeaponId, CannonProperty->Id);
  record.Set(CloudMsgKey::IsCannonPressed, isPressed);
  record.Set(CloudMsgKey::ClientTime, static_cast<float>(Clock::Real()));
  record.Set(CloudMsgKey::CannonLeftTime, leftTime);
  record.Set(CloudMsgKey::FireId, LastCannonFireId);
  record.Set(CloudMsgKey::CannonConsumeCount, consumed);
  Game::CloudContainer()->CannonFire(CannonFireParameters);
}

void OffensiveUnitActionBase::TellOfMissile(const Ref<Tarn::MissileProperty>& missile, int fireId,
                                            const Ref<::UnitManager>& target, bool isLeft) {
  Dictionary& record = *MissileFireParameters;
  record.Set(CloudMsgKey::HashCode, UnitManager->HashCode);
  record.Set(CloudMsgKey::WeaponId, missile->Id);
  record.Set(CloudMsgKey::ClientTime, static_cast<float>(Clock::Real()));
  record.Set(CloudMsgKey::FireId, fireId);
  record.Set(CloudMsgKey::TargetHashCode, target ? target->HashCode : 0);
  record.Set(CloudMsgKey::IsLeftMissile, isLeft);
  Game::CloudContainer()->MissileFire(MissileFireParameters);
}
