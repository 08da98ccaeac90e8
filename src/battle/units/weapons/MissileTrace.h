#pragma once
#include <glm/vec3.hpp>

#include "battle/flow/Camp.h"
#include "engine/physics/Contact.h"

class LocalTrace;
class MissileChunk;
class MissileModelManager;
class ParticleSystem;
class PlaneActionBase;
class UnitManager;
namespace Tarn {
class MissileProperty;
}

/// A missile in flight. Each client flies every missile, and tells what its own copy hits.
class MissileTrace : public Component, public ContactHandler {
 public:
  MissileTrace();

  Ref<ParticleSystem> FireParticle;
  Ref<MissileModelManager> ModelManager;
  Ref<BoxCollider> MyCollider;

  Ref<Tarn::MissileProperty> MissileProperty;
  float FlyTime = 0;
  float LiveTime = 0;
  Ref<UnitManager> Attacker;
  int AttackerHashCode = 0;
  /// None for a missile that flies straight on.
  Ref<UnitManager> TargetUnitManager;
  int FireId = 0;
  /// Which clients tell of a hit online. 0: all, 1: that of the player who is hit, 2: all others.
  static int ApplyDamageWhere;

  void SetUp(int fireId, const Ref<UnitManager>& attackerUnitManager, const Ref<Tarn::MissileProperty>& missileProperty,
             float startSpeed, glm::vec3 rotateSpeed, const Ref<UnitManager>& targetUnitManager, bool isLocal);
  /// A new round of the battle begins, without this missile.
  void RoundReset();
  // ---- the missile loses its target, and flies straight on
  void SetTaregtNullFromRemote();
  void SetTaregtNullFromTrace(bool needSendMsg);
  void Destroy();

  /// A missile that meets its target head on, soon after its launch, does more. `critMultiplier` becomes how much.
  float GetDamage(glm::vec3 missileForward, glm::vec3 targetForward, float& critMultiplier) const;
  void ApplyDamage(const Ref<UnitManager>& targetUnitManager);
  static bool IsIgnoreMissileHitMissile();

  void Validate() override;
  void Update() override;
  void LateUpdate() override;
  void OnDisable() override;
  void OnContactBegin(const Contact& contact) override;
  void OnContactStay(const Contact& contact) override;
  void OnContactEnd(const Contact& contact) override;

 private:
  static Ref<UnitManager> TryGetComponentUnitManager(const Ref<SceneObject>& objTrans);
  float TraceAbility() const;
  float TimeToHoming() const;
  void HitMissile(const Contact& contact);
  bool IsClose(const Contact& contact) const;
  // Whether the missile ends there.
  bool HitOnGround(const Contact& ground);
  bool HitUnit(const Contact& contact);
  bool TellsOfHit(const Ref<UnitManager>& target) const;
  /// Flares may divert it, once.
  void CheckDecoy();
  float DecoyChance(float distance) const;

  const Ref<LocalTrace> _localTrace;  // steers it; not public, or all copies of a template would share one
  Ref<MissileChunk> _chunk;
  Camp _attackerCamp = Camp::Null;
  float _targetInitDiatance = 0;
  Ref<PlaneActionBase> targetPlane;
  bool checkTargetDecoyDone = false;
  /// Another missile that has come near, but not near enough.
  Ref<Collider> _observeMissileCollider;
  // Filled again for each command.
  DictionaryRef _missileTargetNullParameters, _applyDamageParameters;
};
