/*
 * Flies a cannon's bullet straight ahead and decides what it hits. InitBullet has to come first,
 * as it sets the record, the attacker and the time to fly; then Update moves the bullet until that
 * time is up, and contacts may end it sooner. A contact with an enemy unit leads through HitUnit
 * to ApplyDamage, which sends a record to the battle's container. Every way out goes through
 * Destroy, which returns the bullet to its pool.
 */
#include "battle/units/weapons/BulletMove.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/effects/hits/ExplosionManager.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DamageSource.h"
#include "battle/units/Game.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/BulletDisplay.h"
#include "config/CfgDataCollection.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "core/LayerMgr.h"
#include "core/events/Messenger.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "net/realtime/CloudMsgKey.h"

using Tarn::LayerMgr;

static constexpr float kThin = 0.1f;  // so wide is a bullet of which only the middle counts

BulletMove::BulletMove() : _applyDamageParameters(std::make_shared<Dictionary>()) {}

void BulletMove::Validate() {
  MyCollider = Get<BoxCollider>();
  BulletDisplay = Get<::BulletDisplay>();
}

// Sets anew what an earlier flight has changed, since bullets are reused. The collider's size
// matters above all: FlyOnThin may have left it thin. The time to fly follows from the range: a
// distance of 1000 at a speed of 500 gives 2 seconds.
void BulletMove::InitBullet(const Ref<UnitManager>& attacker, const Ref<Tarn::CannonProperty>& cannonProperty,
                            int fireId, bool isLocal) {
  _cannonProperty = cannonProperty;
  _attacker = attacker;
  // Copied when the bullet is fired: hits are judged by the camp of that moment, even if the
  // attacker's changes later.
  attackerHashCode = attacker->HashCode;
  attackerCamp = attacker->Camp;
  _fireId = fireId;
  MyCollider->SetEnabled(isLocal);
  MyCollider->Size = glm::vec3(cannonProperty->ColliderSize);
  _flyTime = cannonProperty->Distance / cannonProperty->Speed;
  if (BulletDisplay) BulletDisplay->BindCannon(cannonProperty->Id);
  SetEnabled(true);
}

void BulletMove::Update() {
  // Written as a negation so that a time that is not a number, as 0 / 0 would give, also ends the
  // flight.
  if (!(_flyTime > 0)) return Destroy();
  Owner().SetPosition(Owner().Position() + Owner().Forward() * (_cannonProperty->Speed * Clock::Frame()));
  _flyTime -= Clock::Frame();
}

void BulletMove::Destroy() {
  // Contacts and the end of the flight may both ask for this. Only the first call returns the
  // bullet, so it does not enter the pool twice.
  if (!Enabled()) return;
  SetEnabled(false);
  ObjectPooling::GenericPoolManager<BulletMove>::Inst()->DestroyPooled(this);
}

// ---------------------------------------------------------------- what it hits

void BulletMove::OnContactBegin(const Contact& contact) {
  if (BattleManager::IsGameOver() || IsOwnRoot(contact.Root)) return;
  const int layer = contact.Object->Layer;
  if (layer == LayerMgr::Layer_Weapon) return;
  // Shots of batteries and buildings pass through buildings that lie on the terrain layer.
  if (layer == LayerMgr::Layer_Terrain && IsFromGround() && contact.Object->Tag == LayerMgr::Tag_Building) return;
  const bool isGround = layer == LayerMgr::Layer_Water || layer == LayerMgr::Layer_Terrain;
  // The first touch only makes the bullet thin. On the next one its size is no longer above kThin,
  // so the splash or explosion below follows and the flight ends.
  if (isGround && MyCollider->Size->x > kThin) return FlyOnThin(contact.Place);
  if (layer == LayerMgr::Layer_Water) {
    // The splash is on the surface, whatever the depth at which the hit was noticed.
    const float surface = contact.Collider ? contact.Object->Position().y : contact.Place.y;
    ExplosionManager::CannonExplosion_HitWater({contact.Place.x, surface + 1, contact.Place.z});
  } else if (layer == LayerMgr::Layer_Terrain) {
    ExplosionManager::CannonExplosion_HitTerrain(contact.Place);
  } else if (layer == LayerMgr::Layer_FightUnit && !HitUnit(contact)) {
    return;
  }
  Destroy();
}

bool BulletMove::IsOwnRoot(const Ref<SceneObject>& root) const { return _attacker && root == _attacker->Root(); }
bool BulletMove::IsFromGround() const { return _attacker && BattleContext::IsGroundUnit(_attacker->UnitType); }

bool BulletMove::HitUnit(const Contact& contact) {
  const auto unit = TryGetComponentUnitManager(contact.Object);
  // Something on the units' layer without a unit still stops the bullet, but takes no damage.
  if (!unit) return true;
  if (unit == _attacker) return false;
  const bool isOnGround = BattleContext::IsGroundUnit(unit->UnitType);
  if (!BattleContext::IsEnemyCamp(attackerCamp, unit->Camp, BattleContext::GameMode)) {
    // Friends are never damaged here. They stop the bullet, except when both shooter and target
    // are ground units.
    return !(IsFromGround() && isOnGround);
  }
  const glm::vec3 place = isOnGround ? contact.Place : contact.Object->Position();
  ApplyDamage(unit);
  if (!unit->IsCurrentPlayer()) {
    ExplosionManager::CannonExplosion_HitOther(place + Random::InSphere() * 10.f, Owner().Rotation());
  }
  return true;
}

void BulletMove::FlyOnThin(glm::vec3 from) {
  // A collider is tested along its way from where it was enabled.
  const glm::vec3 place = Owner().Position();
  // The order matters: the collider is switched on again at the place of the contact, and only
  // then is the bullet put back. The next test thus covers the stretch between the two, where the
  // middle may already have met the ground.
  Owner().SetPosition(from);
  MyCollider->SetEnabled(false);
  MyCollider->Size = glm::vec3(kThin);
  MyCollider->SetEnabled(true);
  Owner().SetPosition(place);
}

Ref<UnitManager> BulletMove::TryGetComponentUnitManager(const Ref<SceneObject>& objTrans) {
  if (!objTrans) return nullptr;
  // The root's unit comes first; the object's own counts only when the root has none.
  const auto ofRoot = objTrans->Root()->Get<UnitManager>();
  return ofRoot ? ofRoot : objTrans->Get<UnitManager>();
}

void BulletMove::ApplyDamage(const Ref<UnitManager>& targetUnitManager) {
  const auto target = targetUnitManager->Model();
  // One dictionary serves all hits of this bullet. Every key is set again each time, so no value
  // of an earlier hit remains.
  Dictionary& record = *_applyDamageParameters;
  record.Set(CloudMsgKey::HashCode, targetUnitManager->HashCode);
  record.Set(CloudMsgKey::DamageSource, DamageSource::Cannon);
  record.Set(CloudMsgKey::WeaponId, _cannonProperty->Id);
  record.Set(CloudMsgKey::Damage, GetDamage());
  record.Set(CloudMsgKey::AttackerHashCode, attackerHashCode);
  record.Set(CloudMsgKey::ClientTime, static_cast<float>(Clock::Real()));
  record.Set(CloudMsgKey::FireId, _fireId);
  record.Set(CloudMsgKey::Position, target->Position());
  record.Set(CloudMsgKey::Rotation, target->Euler());
  record.Set(CloudMsgKey::ColliderSize, _cannonProperty->ColliderSize);
  record.Set(CloudMsgKey::CannonSpeed, _cannonProperty->Speed);
  record.Set(CloudMsgKey::CannonColdTime, _cannonProperty->ColdTime);
  record.Set(CloudMsgKey::CannonHotTime, _cannonProperty->HotTime);
  record.Set(CloudMsgKey::CannonSparkInterval, _cannonProperty->SparkInterval);
  if (BattleContext::IsCurrentPlayer(attackerHashCode)) {  // first, since the damage may end the battle
    Messenger::Broadcast("PlayerCannonHitTarget", MessengerMode::DontRequireListener);
  }
  Game::CloudContainer()->ApplyDamage(_applyDamageParameters);
}

float BulletMove::GetDamage() const {
  float damage = _cannonProperty->Damage;
  try {
    if (Approximately(_cannonProperty->CannonPierceDamage, 0)) return damage;
    const float rate = CfgDataCollection::Get<PlaneCommonAttrCfgData>()->CannonPierceRate;
    // A draw below rate * 10000 adds the piercing damage: with a rate of 0.25 the limit is 2500,
    // about one hit in four. If the table can't be read, the plain damage is returned.
    if (Random::Range(0, 10000) < rate * 10000) damage += _cannonProperty->CannonPierceDamage;
  } catch (const std::exception& error) {
    Log::Exception(error, "BulletMove.GetDamage");
  }
  return damage;
}
