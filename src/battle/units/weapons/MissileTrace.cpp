#include "battle/units/weapons/MissileTrace.h"

#include <algorithm>
#include <limits>
#include <map>

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/DFMStateMachine.h"
#include "battle/presentation/effects/hits/ExplosionManager.h"
#include "battle/units/DamageSource.h"
#include "battle/units/Game.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlaneActionBase.h"
#include "battle/units/weapons/DecoyOne.h"
#include "battle/units/weapons/LocalTrace.h"
#include "battle/units/weapons/MissileChunk.h"
#include "battle/units/weapons/MissileModelManager.h"
#include "config/CfgDataCollection.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "core/LayerMgr.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/physics/Raycast.h"
#include "engine/render/effects/ParticleSystem.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/sync/PlayerAgent.h"

using ObjectPooling::GenericPoolManager;
using Tarn::LayerMgr;

int MissileTrace::ApplyDamageWhere = 0;

namespace {

const PlaneCommonAttrCfgData& Common() { return *CfgDataCollection::Get<PlaneCommonAttrCfgData>(); }

/// Made once for each kind of missile, since every shot needs it.
const std::string& LaunchSound(bool isOwn, int weaponId) {
  static std::map<std::pair<bool, int>, std::string> names;
  std::string& name = names[{isOwn, weaponId}];
  if (name.empty()) name = (isOwn ? "Missile_fire_" : "Missile_fire2_") + std::to_string(weaponId);
  return name;
}

}  // namespace

MissileTrace::MissileTrace()
    : _localTrace(New<LocalTrace>()),
      _missileTargetNullParameters(std::make_shared<Dictionary>()),
      _applyDamageParameters(std::make_shared<Dictionary>()) {}

void MissileTrace::Validate() {
  if (!ModelManager) ModelManager = Get<MissileModelManager>();
  if (!MyCollider) MyCollider = Get<BoxCollider>();
}

// ---------------------------------------------------------------- its flight

void MissileTrace::SetUp(int fireId, const Ref<UnitManager>& attackerUnitManager,
                         const Ref<Tarn::MissileProperty>& missileProperty, float startSpeed, glm::vec3 rotateSpeed,
                         const Ref<UnitManager>& targetUnitManager, bool) {
  FireId = fireId;
  Attacker = attackerUnitManager;
  _attackerCamp = Attacker->Camp;
  AttackerHashCode = Attacker->HashCode;
  TargetUnitManager = targetUnitManager;
  MissileProperty = missileProperty;
  _observeMissileCollider = nullptr;
  checkTargetDecoyDone = false;
  ModelManager->SetMissileModel(MissileProperty->Id);
  if (FireParticle) FireParticle->Play();
  targetPlane = TargetUnitManager ? TargetUnitManager->Action.As<PlaneActionBase>() : nullptr;

  if (!_chunk) _chunk = GenericPoolManager<MissileChunk>::Inst()->CreatePooled(Owner().Position(), {1, 0, 0, 0});
  if (_chunk) _chunk->Init(&Owner());

  const Ref<SceneObject> target = TargetUnitManager ? TargetUnitManager->Model() : nullptr;
  _targetInitDiatance = target ? glm::distance(target->Position(), Owner().Position()) : 0;
  UnitsAudioHelper::PlayClip(LaunchSound(Attacker->IsMyself(), MissileProperty->Id), Owner().Position());
  MyCollider->SetEnabled(true);
  MyCollider->Size = glm::vec3(MissileProperty->ColliderSize);
  FlyTime = 0;
  LiveTime = std::max(7.f, MissileProperty->LiveTime);

  const bool leavesAtOnce = Attacker->IsVirtual();
  _localTrace->SetUp(this, {.Target = target,
                            .BeginRotateTime = leavesAtOnce ? 0 : TimeToHoming(),
                            .DownTime = leavesAtOnce ? 0 : Common().MissileDownTime,
                            .StartSpeed = startSpeed,
                            .RotateSpeed = rotateSpeed,
                            .TraceAbility = TraceAbility()});
  SetEnabled(true);
  BattleContext::AddMissile(this);
}

float MissileTrace::TimeToHoming() const {
  const float seconds = _targetInitDiatance > 0
                            ? (_targetInitDiatance - Common().MissileFormulaParamX) / Common().MissileFormulaParamY
                            : Common().MissileRotateMaxTime;
  return std::clamp(seconds, Common().MissileRotateMinTime, Common().MissileRotateMaxTime);
}

float MissileTrace::TraceAbility() const {
  const auto propertyOf = [](const Ref<UnitManager>& unit) {
    return unit && unit->Action ? unit->Action->UnitProperty : nullptr;
  };
  const auto own = propertyOf(Attacker);
  const auto other = propertyOf(TargetUnitManager);
  const float interference = (other ? other->InterferMissileAngle : 0) - (own ? own->AntiInterference : 0);
  float ability = MissileProperty->TraceAbility * std::min(1 - interference, 1.f);
  const auto plane = Attacker->Action.As<PlaneActionBase>();
  if (plane && Attacker->IsMyself() && DFMStateMachine::dfmStateEnum != DfmStateEnum::None) {
    ability += plane->PlaneProperty->DFMMissileAngleAdd;
  }
  return ability;
}

void MissileTrace::Update() {
  if (FlyTime >= LiveTime) return Destroy();
  // A pilot who is shot down may come back while the missile still flies. His new plane is no target of it.
  if (TargetUnitManager && !TargetUnitManager->IsAlive()) _localTrace->SetTargetNull(false);
  CheckDecoy();
  _localTrace->Trace(FlyTime, Clock::Frame());
  FlyTime += Clock::Frame();
}
void MissileTrace::LateUpdate() { _localTrace->FollowTarget(); }

void MissileTrace::RoundReset() { Destroy(); }
void MissileTrace::Destroy() {
  if (!Enabled()) return;
  SetEnabled(false);
  if (_chunk) _chunk->DelayDestroy(MissileProperty->Speed);
  _chunk = nullptr;
  GenericPoolManager<MissileTrace>::Inst()->DestroyPooled(this);
  BattleContext::RemoveMissile(this);
}
void MissileTrace::OnDisable() {
  if (!FireParticle) return;
  FireParticle->Stop();
  FireParticle->Clear();
}

void MissileTrace::SetTaregtNullFromRemote() { _localTrace->SetTargetNull(false); }
void MissileTrace::SetTaregtNullFromTrace(bool needSendMsg) {
  if (TargetUnitManager && needSendMsg) {
    Dictionary& record = *_missileTargetNullParameters;
    record.Set(CloudMsgKey::AttackerHashCode, AttackerHashCode);
    record.Set(CloudMsgKey::TargetHashCode, TargetUnitManager->HashCode);
    record.Set(CloudMsgKey::ClientTime, static_cast<float>(Clock::Real()));
    record.Set(CloudMsgKey::TargetInitDistance, _targetInitDiatance);
    record.Set(CloudMsgKey::MissileForward, Owner().Forward());
    record.Set(CloudMsgKey::FireId, FireId);
    Game::CloudContainer()->SetMissileTargetNull(_missileTargetNullParameters);
  }
  TargetUnitManager = nullptr;
}

// ---------------------------------------------------------------- flares

void MissileTrace::CheckDecoy() {
  if (checkTargetDecoyDone || !targetPlane || !TargetUnitManager || FlyTime < 1 || !targetPlane->IsDecoyActive())
    return;
  const float distance = glm::distance(TargetUnitManager->Root()->Position(), Owner().Position());
  if (distance > Common().DecoyEffectDis) return;
  checkTargetDecoyDone = true;
  if (Random::Range(0, 10000) < DecoyChance(distance) * 100) _localTrace->SetTargetNull(true);
}
/// In percent.
float MissileTrace::DecoyChance(float distance) const {
  if (distance < targetPlane->GetNearestDecoyDistance()) return 0;
  float toFlare = std::numeric_limits<float>::max();
  for (const auto& flare : targetPlane->ActiveDecoyList) {
    if (flare) toFlare = std::min(toFlare, glm::distance(flare->Owner().Position(), Owner().Position()));
  }
  const float chance = 2 * targetPlane->DecoyEffect();
  return toFlare > distance ? chance * distance / Common().DecoyEffectDis : chance;
}

// ---------------------------------------------------------------- what it hits

bool MissileTrace::IsIgnoreMissileHitMissile() { return BattleContext::IsOnlineMode(); }

void MissileTrace::OnContactBegin(const Contact& contact) {
  if (BattleManager::IsGameOver()) return;
  const int layer = contact.Object->Layer;
  if (layer == LayerMgr::Layer_Weapon) return HitMissile(contact);
  if ((layer == LayerMgr::Layer_Terrain || layer == LayerMgr::Layer_Water) && HitOnGround(contact)) return Destroy();
  if (layer == LayerMgr::Layer_FlameTracer) {
    const auto flare = contact.Object ? contact.Object->Get<DecoyOne>() : nullptr;
    if (flare && flare->AttackerHashCode() == AttackerHashCode) return;
    ExplosionManager::MissileExplosion_HitOther(contact.Place);
  } else if (layer == LayerMgr::Layer_Terrain) {
    const bool isFromGround = Attacker && BattleContext::IsGroundUnit(Attacker->UnitType);
    if (isFromGround && contact.Object->Tag == LayerMgr::Tag_Building) return;
    ExplosionManager::MissileExplosion_HitTerrain(contact.Place);
  } else if (layer == LayerMgr::Layer_Water) {
    ExplosionManager::MissileExplosion_HitWater(contact.Place);
  } else if (layer != LayerMgr::Layer_FightUnit || !HitUnit(contact)) {
    return;
  }
  Destroy();
}

void MissileTrace::HitMissile(const Contact& contact) {
  if (IsIgnoreMissileHitMissile()) return;
  const auto other = contact.Root ? contact.Root->Get<MissileTrace>() : nullptr;
  if (!other || other->_attackerCamp == _attackerCamp) return;
  if (!IsClose(contact)) {
    _observeMissileCollider = contact.Collider;
    return;
  }
  // Both missiles get this contact: only one of them shows the explosion.
  if (Owner().Id() > contact.Object.Id()) ExplosionManager::MissileExplosion_HitOther(contact.Place);
  Destroy();
}
bool MissileTrace::IsClose(const Contact& contact) const {
  const glm::vec3 between = contact.Object->Position() - Owner().Position();
  return glm::dot(between, between) < Common().M2MTriggerSqrDis;
}
void MissileTrace::OnContactStay(const Contact& contact) {
  const bool watched = _observeMissileCollider && contact.Collider == _observeMissileCollider;
  if (!watched || BattleManager::IsGameOver() || IsIgnoreMissileHitMissile() || !IsClose(contact)) return;
  _observeMissileCollider = nullptr;
  ExplosionManager::MissileExplosion_HitOther(Owner().Position());
  Destroy();
}
void MissileTrace::OnContactEnd(const Contact& contact) {
  if (contact.Collider == _observeMissileCollider && !BattleManager::IsGameOver()) _observeMissileCollider = nullptr;
}

/// Missiles are wide: low above the ground they touch it before they reach what stands there. So a unit right ahead is
/// still hit; but no unit beyond a ridge, if only the missile's edge grazes that.
bool MissileTrace::HitOnGround(const Contact& ground) {
  constexpr int kStops = LayerMgr::LayerMask_Terrain | LayerMgr::LayerMask_Water | LayerMgr::LayerMask_FightUnit;
  constexpr float kFlattest = 15;  // widths: that early a missile touches the ground towards which it descends by 2°
  const auto next = Raycast(ground.Place, Owner().Forward(), MissileProperty->ColliderSize * kFlattest, kStops);
  const Ref<SceneObject> object = next ? &next.Collider->Owner() : nullptr;
  return object && object->Layer == LayerMgr::Layer_FightUnit &&
         HitUnit({next.Collider, object, object->Root(), next.Point});
}
bool MissileTrace::HitUnit(const Contact& contact) {
  const auto unit = TryGetComponentUnitManager(contact.Object);
  if (!unit || unit == Attacker || !BattleContext::IsEnemyCampCur(unit->Camp, _attackerCamp)) return false;
  if (unit->IsMyself()) {
    ExplosionManager::MissileExplosion_HitPlayer(unit->Model()->Position());
  } else {
    ExplosionManager::MissileExplosion_HitOther(contact.Place);
  }
  ApplyDamage(unit);
  return true;
}
Ref<UnitManager> MissileTrace::TryGetComponentUnitManager(const Ref<SceneObject>& objTrans) {
  if (!objTrans) return nullptr;
  const auto own = objTrans->Get<UnitManager>();
  return own ? own : objTrans->Root()->Get<UnitManager>();
}

void MissileTrace::ApplyDamage(const Ref<UnitManager>& targetUnitManager) {
  if (GameRoomMgr::IsOnlineGame() && !TellsOfHit(targetUnitManager)) return;
  const glm::vec3 targetForward = targetUnitManager->Model()->Forward();
  const glm::vec3 missileForward = Owner().Forward();
  float critMultiplier = 1;
  const float damage = GetDamage(missileForward, targetForward, critMultiplier);
  Dictionary& record = *_applyDamageParameters;
  record.Set(CloudMsgKey::HashCode, targetUnitManager->HashCode);
  record.Set(CloudMsgKey::DamageSource, DamageSource::Missile);
  record.Set(CloudMsgKey::WeaponId, MissileProperty->Id);
  record.Set(CloudMsgKey::Damage, damage);
  record.Set(CloudMsgKey::X2Damage, critMultiplier);
  record.Set(CloudMsgKey::AttackerHashCode, AttackerHashCode);
  record.Set(CloudMsgKey::ClientTime, static_cast<float>(Clock::Real()));
  record.Set(CloudMsgKey::TargetInitDistance, _targetInitDiatance);
  record.Set(CloudMsgKey::MissileForward, missileForward);
  record.Set(CloudMsgKey::FireId, FireId);
  record.Set(CloudMsgKey::TargetForward, targetForward);
  record.Set(CloudMsgKey::ColliderSize, MyCollider->Size->x);
  Game::CloudContainer()->ApplyDamage(_applyDamageParameters);
}
bool MissileTrace::TellsOfHit(const Ref<UnitManager>& target) const {
  if (ApplyDamageWhere == 2) return !target->IsMyself();
  // The player who was hit tells it himself, as long as he is there. Pilots of the game, also in players' seats, can't.
  if (ApplyDamageWhere != 1 || target->IsMyself() || target->IsVirtual()) return true;
  const auto player = BattlefieldMgr::Inst()->GetPlayerAgent(target->HashCode);
  return !player || player->IsInactive();
}

float MissileTrace::GetDamage(glm::vec3 missileForward, glm::vec3 targetForward, float& critMultiplier) const {
  critMultiplier = 1;
  float damage = MissileProperty->Damage;
  try {
    const float critical = MissileProperty->X2DamageProbability;
    const float distance = std::min(Common().CritBasicDis + critical * Common().CritAddDis, Common().CritMaxDis);
    const float limit = critical * 90;  // degrees off its nose
    const float angle = Angle(missileForward, -targetForward);
    if (_targetInitDiatance < distance && angle <= limit) {
      critMultiplier = angle <= limit / 2 ? 2 : 1.5f;
      damage *= critMultiplier;
    }
    if (!Approximately(MissileProperty->MissileBurnDamage, 0) &&
        Random::Range(0, 10000) < Common().MissileBurnRate * 10000) {
      damage += MissileProperty->MissileBurnDamage;
    }
  } catch (const std::exception& error) {
    Log::Exception(error, "MissileTrace.GetDamage");
  }
  return damage;
}
