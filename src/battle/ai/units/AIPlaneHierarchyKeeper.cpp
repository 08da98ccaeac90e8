/*
 * Gives a plane its model, missiles, trails and engine sound. BuildUnit picks a template by plane
 * or by boss, instantiates it and hands its keeper to SetUp, then strips the small moving parts.
 * From then on Update sets the engine's volume and pitch each frame by the distance to the audio
 * manager.
 */
#include "battle/ai/units/AIPlaneHierarchyKeeper.h"

#include <algorithm>

#include "battle/ai/units/AIControl.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/missions/BossAnimation.h"
#include "battle/presentation/audio/AudioManager.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/effects/hits/ExplosionManager.h"
#include "battle/presentation/effects/plane/AppearanceControl.h"
#include "battle/presentation/effects/plane/RotateWing.h"
#include "battle/presentation/effects/plane/RudderAnimation.h"
#include "battle/presentation/effects/plane/TailpipeControl.h"
#include "battle/presentation/effects/plane/TrailRender.h"
#include "battle/units/GameObjectCreator.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/planes/PlanePrefabHierarchyKeeper.h"
#include "battle/units/stats/PropertyCfg.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "core/content/Loader.h"
#include "engine/audio/AudioSource.h"
#include "net/realtime/CloudMsgKey.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"

void AIPlaneHierarchyKeeper::Validate() {
  PlaneHierarchyKeeper::Validate();
  Control = Get<AIControl>();
  Model = nullptr;  // comes with the build
}

template <class T>
static void RemoveAll(const SceneObject& model) {
  for (const auto& part : model.GetAllInChildren<T>(true)) {
    // Switched off as well, so the part is idle even if its destruction takes effect later.
    part->SetEnabled(false);
    ::Destroy(Ref<Component>(part));
  }
}

void AIPlaneHierarchyKeeper::BuildUnit(const DictionaryRef& parameters, bool revive) {
  PlaneHierarchyKeeper::BuildUnit(parameters, revive);
  const auto plane = parameters->Get<Ref<Tarn::PlaneProperty>>(CloudMsgKey::UnitProperty);
  // A rebuild with the same plane id keeps the present model. Everything below, coat and missiles
  // included, is set up only when the plane changes.
  if (UnitId == plane->Id) return;
  DetachMissile();
  if (Model) Destroy(Model);
  UnitId = plane->Id;

  const int aiId = parameters->Get<int>(CloudMsgKey::AIId);
  const bool isBoss = PropertyCfg::IsBossNpcPlane(aiId) && parameters->Get<int>(CloudMsgKey::UnitFlag) == 1;
  // A boss's template goes by the last two digits of his id: one that ends in 07 asks for number
  // 7.
  const std::string name = isBoss ? GameObjectCreator::GetBossPrefabName(aiId % 100)
                                  : CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlanePrefabName(UnitId);
  const auto model = Instantiate(Loader::OtherPlanePrefabLoader(name), Ref<SceneObject>(&Owner()));
  const auto keeper = model ? model->Get<::PlanePrefabHierarchyKeeper>() : nullptr;
  if (!keeper) return Log::Error("The plane " + name + " has no template, or one without a keeper.");
  model->Name = "Model";
  model->SetLocalPosition({0, 0, 0});
  model->SetLocalRotation({1, 0, 0, 0});
  // A missile that was not handed over counts as id 0.
  const auto idOf = [&](uint8_t key) {
    const auto missile = parameters->Get<Ref<Tarn::MissileProperty>>(key);
    return missile ? missile->Id : 0;
  };
  keeper->SetUp(UnitId, plane->CoatId, false, true, true, true);
  SetUp(UnitId, idOf(CloudMsgKey::MissileProperty), idOf(CloudMsgKey::MissileGrProperty), keeper);
  // From afar nobody sees these parts move.
  RemoveAll<RudderAnimation>(*model);
  RemoveAll<RotateWing>(*model);
  RemoveAll<TailpipeControl>(*model);
  // While this component is enabled, AIControl::Update still lets the pilot think but no longer
  // moves the plane.
  if (isBoss) Owner().Add<BossAnimation>();
}

void AIPlaneHierarchyKeeper::SetUp(int planeId, int missileId, int missileGrId,
                                   const Ref<::PlanePrefabHierarchyKeeper>& keeper) {
  PrefabHierarchyKeeper = keeper;
  Model = &keeper->Owner();
  Wheel = keeper->Wheel;
  ShowWheel(false);
  if (FlyAudioSource) {
    FlyAudioSource->MaxDistance = 1000;
    FlyAudioSource->MinDistance = 300;
    FlyAudioSource->Clip = UnitsAudioHelper::GetAudioClip("PlaneFlySound");
    FlyAudioSource->Loop = true;
    // Silent until Update has measured the distance. The full level is kept apart in
    // _originalVolume, so this zero is not mistaken for it.
    FlyAudioSource->Volume = 0;
    FlyAudioSource->Mute = !ProfileMgr::LocalSettings()->SoundOn;
    _originalVolume = UnitsAudioHelper::GetAudioVolume("PlaneFlySound");
  }
  _trailRenders = AppearanceControl::EquipTrail(Model, false);
  AssemblyMissile(missileId, planeId, true);
  ClearPlaneEngineFlame();
  if (GameModeHelper::MissileGrEnableMode(BattleContext::GameMode)) AssemblyMissileGr(missileGrId, planeId, true);
  PlaneId = planeId;
}

void AIPlaneHierarchyKeeper::SetAutoPilot(bool isAutoPilot) {
  for (const auto& trail : _trailRenders) {
    if (trail) trail->isAutoPilot = isAutoPilot;
  }
}

void AIPlaneHierarchyKeeper::Update() {
  if (!FlyAudioSource || !AudioManager::Exist() || !ProfileMgr::LocalSettings()->SoundOn) return;
  if (_originalVolume < 0) _originalVolume = FlyAudioSource->Volume;
  const glm::vec3 way = AudioManager::Inst()->Owner().Position() - Owner().Position();
  // Works with squared distances and so needs no root. Next to the listener this is 1; at 400 it
  // is (640000 - 160000) / 640000 = 0.75; from 800 on it is zero or less.
  const float near = (VolumeDistanceLimit - glm::dot(way, way)) / VolumeDistanceLimit;
  // At 400 the volume is thus 0.75 * 0.7 = 0.525 of the original. The clamp turns the negative
  // values beyond 800 into silence.
  FlyAudioSource->Volume = std::clamp(_originalVolume * near * 0.7f, 0.f, _originalVolume);
  // The pitch follows the volume, from 0.5 when silent, so a plane that comes closer also sounds
  // higher.
  FlyAudioSource->Pitch = FlyAudioSource->Volume + 0.5f;
  if (!FlyAudioSource->IsPlaying()) FlyAudioSource->Play();
}

void AIPlaneHierarchyKeeper::DestroyUnit() {
  PlaneHierarchyKeeper::DestroyUnit();
  // The explosion takes its place from the model, so a plane that never got one goes without.
  if (Model) ExplosionManager::OtherPlaneExplosion(Model->Position());
}
