#pragma once
#include <glm/vec3.hpp>

#include "battle/flow/Camp.h"
#include "engine/object/SceneObject.h"

class BoxCollider;
class LocalTrace;
class MissileChunk;
class MissileModelManager;
class ParticleSystem;
class PlaneActionBase;
class UnitManager;
struct Contact;
namespace Tarn {
class MissileProperty;
}

/// A missile in flight. Each client flies every missile, and tells what his own copy hits.
class MissileTrace : public Component {
 public:
  Ref<ParticleSystem> FireParticle;
  Ref<MissileModelManager> ModelManager;
  Ref<BoxCollider> MyCollider;

  Ref<Tarn::MissileProperty> MissileProperty;
  float FlyTime = 0;
  float LiveTime = 0;
  Ref<::LocalTrace> LocalTrace;
  Ref<UnitManager> Attacker;
  int AttackerHashCode = 0;
  /// None for a missile that flies straight on.
  Ref<UnitManager> TargetUnitManager;
  int FireId = 0;
  /// Which clients tell of a hit online. 0: all, 1: that of the player who is hit, 2: all others.
  static int ApplyDamageWhere;

  void SetUp(int fireId, const Ref<UnitManager>& attackerUnitManager, const Ref<Tarn::MissileProperty>& missileProperty,
             float startSpeed, glm::vec3 rotateSpeed, const Ref<UnitManager>& targetUnitManager, bool isLocal);
  /// A new round of the battle begins without it.
  void RoundReset();
  void SetTaregtNullFromRemote();
  void SetTaregtNullFromTrace(bool needSendMsg);
  void Destroy();
};
