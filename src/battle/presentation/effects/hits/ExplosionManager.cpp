#include "battle/presentation/effects/hits/ExplosionManager.h"

#include "battle/flow/BattleContext.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/effects/hits/ExplosionParticleSystem.h"
#include "battle/presentation/effects/hits/ExplosionParticlesControl.h"
#include "config/modes/GameMode.h"
#include "core/Invoker.h"
#include "core/content/Loader.h"
#include "core/pool/PoolManager.h"
#include "engine/render/Renderer.h"
#include "engine/type/Log.h"

using ObjectPooling::PoolManager;

namespace {

constexpr glm::quat Upright{1, 0, 0, 0};

enum class Needed { Always, GroundBattles, NavalBattles };

struct Kind {
  std::string Name;
  int Count;      // that wait from the start
  float Seconds;  // until it returns; 0 when it does so by itself
  const char* Sound = "";
  Needed In = Needed::Always;
};
const Kind OtherPlane{"OtherPlaneExplosion", 2, 8};
const Kind PlayerPlane{"PlayerPlaneExplosion", 1, 8, "PlayerPlane_exp"};
const Kind MissileOther{"MissileExplosion_HitOther", 2, 3, "Missile_exp"};
const Kind MissilePlayer{"MissileExplosion_HitPlayer", 2, 3, "Missile_exp"};
const Kind MissileWater{"MissileExplosion_HitWater", 2, 2, "MissileWater_exp"};
const Kind CannonWater{"CannonExplosion_HitWater", 8, 1};
const Kind CannonTerrain{"CannonExplosion_HitTerrain", 4, 0};
const Kind CannonOther{"CannonExplosion_HitOther", 4, 1};
const Kind GroundUnit{"GroundUnitExplosion", 2, 5, "", Needed::GroundBattles};
const Kind Boat{"BoatExplosion", 1, 6, "", Needed::NavalBattles};

bool IsNeeded(const Kind& kind) {
  const GameMode mode = BattleContext::GameMode;
  const bool isNaval = mode == GameMode::LABS_NAVAL_BATTLE;
  if (kind.In == Needed::NavalBattles) return isNaval;
  return kind.In == Needed::Always || isNaval || mode == GameMode::REALTIME_ACT_BDB || mode == GameMode::Demo_BDB;
}

/// None before the battle has begun, and of kinds that it does not need.
Ref<SceneObject> Take(const Kind& kind, glm::vec3 position, const glm::quat& rotation) {
  return ExplosionManager::Exist() ? PoolManager::Inst()->CreatePooled(kind.Name, position, rotation) : nullptr;
}

void Explode(const Kind& kind, glm::vec3 position, const glm::quat& rotation = Upright, const char* sound = nullptr) {
  const auto object = Take(kind, position, rotation);
  if (!object) return;
  if (const auto effect = object->Get<ExplosionParticleSystem>()) effect->MakeEffect();
  if (!sound) sound = kind.Sound;
  if (*sound) UnitsAudioHelper::PlayClip(sound, position);
  Tarn::Invoker::Inst()->InvokeDelay([&kind, object] { PoolManager::Inst()->DestroyPooled(kind.Name, object); },
                                     kind.Seconds, ExplosionManager::DelayInvokerGroup);
}

}  // namespace

void ExplosionManager::Start() {
  for (const Kind* kind : {&OtherPlane, &PlayerPlane, &MissileOther, &MissilePlayer, &MissileWater, &CannonWater,
                           &CannonTerrain, &CannonOther, &GroundUnit, &Boat}) {
    if (!IsNeeded(*kind)) continue;
    const auto prefab = Loader::ExplosionLoader(kind->Name);
    if (prefab) {
      PoolManager::Inst()->Init(kind->Name, prefab, kind->Count);
      Renderer::WarmUp(*prefab);
    } else {
      Log::Error("The explosion " + kind->Name + " has no template.");
    }
  }
}

void ExplosionManager::OtherPlaneExplosion(glm::vec3 position) {
  constexpr float kNear = 500;
  const glm::vec3 way = position - BattleContext::PlayerPosition();
  Explode(OtherPlane, position, Upright, glm::dot(way, way) < kNear * kNear ? "Plane_exp_near" : "Plane_exp_far");
}
void ExplosionManager::PlayerPlaneExplosion(glm::vec3 position) { Explode(PlayerPlane, position); }
void ExplosionManager::MissileExplosion_HitOther(glm::vec3 position) { Explode(MissileOther, position); }
void ExplosionManager::MissileExplosion_HitPlayer(glm::vec3 position) { Explode(MissilePlayer, position); }
void ExplosionManager::MissileExplosion_HitWater(glm::vec3 position) { Explode(MissileWater, position); }
void ExplosionManager::MissileExplosion_HitTerrain(glm::vec3 position) { Explode(MissileOther, position); }
void ExplosionManager::CannonExplosion_HitWater(glm::vec3 position) { Explode(CannonWater, position); }
void ExplosionManager::CannonExplosion_HitTerrain(glm::vec3 position) {
  const auto object = Take(CannonTerrain, position, Upright);
  if (const auto effect = object ? object->Get<ExplosionParticlesControl>() : nullptr) {
    effect->Play(CannonTerrain.Name, nullptr);
  }
}
void ExplosionManager::CannonExplosion_HitOther(glm::vec3 position, const glm::quat& rotation) {
  Explode(CannonOther, position, rotation);
}
void ExplosionManager::GroundUnitExplosion(glm::vec3 position) { Explode(GroundUnit, position); }
void ExplosionManager::BoatExplosion(glm::vec3 position, const glm::quat& rotation) {
  Explode(Boat, position, rotation);
}

void ExplosionManager::CancelDelayInvokerGroup() {
  if (Exist() && Tarn::Invoker::Exist()) Tarn::Invoker::Inst()->CancelInvokeEventByGroupId(DelayInvokerGroup);
}
void ExplosionManager::Release() { CancelDelayInvokerGroup(); }
