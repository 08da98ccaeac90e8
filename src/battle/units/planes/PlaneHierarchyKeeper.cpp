/*
 * Looks after the objects that hang on a plane's model: missiles, muzzle flashes, flag, wheels,
 * engine flames and the sound of flight. The places come from PrefabHierarchyKeeper and are null
 * as long as there is none, so the code here tests them before use. The Assembly methods remember
 * the weapon they hung and return early if neither it nor the plane has changed. PlaneId is
 * compared here but not set, so they must run before it takes a new plane's id.
 */
#include "battle/units/planes/PlaneHierarchyKeeper.h"

#include "battle/presentation/effects/plane/AppearanceControl.h"
#include "battle/presentation/effects/plane/IEngineFlame.h"
#include "battle/presentation/effects/plane/PlaneMaterialLoader.h"
#include "battle/units/planes/PlanePrefabHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/weapons/GunFireCfgData.h"
#include "core/content/Loader.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/Renderer.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"

namespace Tarn {
namespace {

/// Only changes an object if it has to: this is called in every frame.
void Show(const Ref<SceneObject>& object, bool shown) {
  // Places that the model lacks come in as null and are passed over.
  if (object && object->ActiveSelf() != shown) object->SetActive(shown);
}

}  // namespace

void PlaneHierarchyKeeper::Validate() {
  UnitHierarchyKeeper::Validate();
  // Looked up once; a plane without a source stays silent, as playing and stopping both test for
  // it.
  FlyAudioSource = Get<AudioSource>();
}

void PlaneHierarchyKeeper::BuildUnit(const DictionaryRef& parameters, bool revive) {
  PlayFlySound();
  UnitHierarchyKeeper::BuildUnit(parameters, revive);
}
void PlaneHierarchyKeeper::DestroyUnit() {
  // Comes first, while the model is still there: what hangs at the flag's place must not go or be
  // hidden with it.
  ReleaseFlag();
  // A built plane gives up its model; one that isn't built is just switched off.
  if (IsBuild) {
    StopFlySound();
    DestroyOrHideObject();
  } else {
    Root->SetActive(false);
  }
  UnitHierarchyKeeper::DestroyUnit();
}
void PlaneHierarchyKeeper::ResetUnit() {
  UnitHierarchyKeeper::ResetUnit();
  StopFlySound();
}
void PlaneHierarchyKeeper::ReleaseFlag() {
  if (!Flag()) return;
  // They are only taken off, not destroyed, and have no parent afterwards.
  for (const auto& flag : Flag()->Children()) flag->SetParent(nullptr);
}

void PlaneHierarchyKeeper::PlayFlySound() {
  // The setting is read when the sound starts; changing it later doesn't touch a sound that
  // already plays.
  if (FlyAudioSource && ProfileMgr::LocalSettings()->SoundOn) FlyAudioSource->Play();
}
void PlaneHierarchyKeeper::StopFlySound() {
  if (FlyAudioSource) FlyAudioSource->Stop();
}

// ---------------------------------------------------------------- the model's places

Ref<SceneObject> PlaneHierarchyKeeper::LeftMissile(int index) const {
  // Index 0 holds the missile against air targets, 1 the one against ground targets.
  return PrefabHierarchyKeeper ? PrefabHierarchyKeeper->LeftMissiles.at(index) : nullptr;
}
Ref<SceneObject> PlaneHierarchyKeeper::RightMissile(int index) const {
  return PrefabHierarchyKeeper ? PrefabHierarchyKeeper->RightMissiles.at(index) : nullptr;
}
Ref<SceneObject> PlaneHierarchyKeeper::TL() const {
  return PrefabHierarchyKeeper ? PrefabHierarchyKeeper->TL : nullptr;
}
Ref<SceneObject> PlaneHierarchyKeeper::TR() const {
  return PrefabHierarchyKeeper ? PrefabHierarchyKeeper->TR : nullptr;
}
Ref<SceneObject> PlaneHierarchyKeeper::SP() const {
  return PrefabHierarchyKeeper ? PrefabHierarchyKeeper->SP : nullptr;
}
Ref<SceneObject> PlaneHierarchyKeeper::Flag() const {
  return PrefabHierarchyKeeper ? PrefabHierarchyKeeper->Flag : nullptr;
}
Ref<SceneObject> PlaneHierarchyKeeper::CannonGun() const {
  return PrefabHierarchyKeeper ? PrefabHierarchyKeeper->CannonGun : nullptr;
}
Ref<SceneObject> PlaneHierarchyKeeper::CannonGun2() const {
  return PrefabHierarchyKeeper ? PrefabHierarchyKeeper->CannonGun2 : nullptr;
}

// ---------------------------------------------------------------- weapons

void PlaneHierarchyKeeper::SetMissileModeVisible(bool visible, int index, bool isLeft) {
  // Switches the mount, not the missile, so the state outlasts a change of the model below it.
  Show(isLeft ? LeftMissile(index) : RightMissile(index), visible);
}
void PlaneHierarchyKeeper::SwithGunFire(bool enable) {
  Show(GunFire, enable);
  Show(GunFire2, enable);
}

void PlaneHierarchyKeeper::AssemblyGunFire(int cannonId, int planeId) {
  // The same cannon on another plane goes on, because the flash has to move to the new model's
  // muzzles.
  if (cannonId == CannonId && planeId == PlaneId) return;
  CannonId = cannonId;
  const auto table = Loader::ScriptableConfigLoader<GunFireCfgData>("GunFireCfgData");
  // Without a table a new one is made, so that there is still something to ask for the flash.
  const auto source = Loader::GameEctPrefabLoader((table ? table : New<GunFireCfgData>())->GetGunFire(cannonId));
  const auto hang = [&](Ref<SceneObject>& flash, const Ref<SceneObject>& muzzle) {
    // Without a muzzle there is no place for a flash, and one from before is left as it is.
    if (!muzzle) return;
    if (flash) Destroy(flash);
    flash = Instantiate(source, muzzle);
    if (!flash) return;
    // Sits right at the muzzle, turned as it is, and stays dark until SwithGunFire shows it.
    flash->SetLocalPosition({0, 0, 0});
    flash->SetLocalRotation({1, 0, 0, 0});
    flash->SetActive(false);
  };
  hang(GunFire, CannonGun());
  hang(GunFire2, CannonGun2());
}

void PlaneHierarchyKeeper::AssemblyMissile(int missileId, int planeId, bool isAI) {
  // Another plane needs its missiles hung again, even if they are of the same kind.
  if (missileId == MissileAirId && planeId == PlaneId) return;
  MissileAirId = missileId;
  HangMissiles(0, missileId, isAI);
}
void PlaneHierarchyKeeper::AssemblyMissileGr(int missileGrId, int planeId, bool isAI) {
  if (missileGrId == MissileGrId && planeId == PlaneId) return;
  MissileGrId = missileGrId;
  // An id of 0 or less means no such missile; it is remembered, but nothing is hung.
  if (missileGrId > 0) HangMissiles(1, missileGrId, isAI);
}
void PlaneHierarchyKeeper::HangMissiles(int index, int weaponId, bool isAI) {
  const auto table = CfgDataCollection::Get<PlaneMiscCfgData>();
  const auto name = table->GetWeaponId2Name(weaponId);
  // Missiles come in pairs: if the name or one of the two mounts is missing, neither side changes.
  if (!name || !LeftMissile(index) || !RightMissile(index)) return;
  for (auto* const model : {&LeftMissileModes[index], &RightMissileModes[index]}) {
    // A model of the same name is used again. It may have been taken off an earlier plane by
    // DetachMissile, and SetMissile below gives it its new place.
    if (*model && (*model)->Name == *name) continue;
    if (*model) Destroy(*model);
    // The path depends on the plane as well as on the missile.
    const std::string path = table->GetMissilePrefabPathWithPlaneName(UnitId, *name);
    *model = CreatMissileMode(*name, Loader::MissilePrefabLoader(path));
    const auto renderer = *model ? (*model)->GetInChildren<Renderer>(true) : nullptr;
    // Planes of the game's own pilots neither cast nor show shadows on their missiles, which saves
    // drawing. For others the renderer stays as the prefab has it.
    if (!isAI || !renderer) continue;
    renderer->Shadows = ShadowCasting::None;
    renderer->ShowsShadows = false;
  }
  // If one side failed to load, neither is handed to the model.
  if (!LeftMissileModes[index] || !RightMissileModes[index]) return;
  PrefabHierarchyKeeper->SetMissile(weaponId, {LeftMissileModes[index], RightMissileModes[index]});
}
Ref<SceneObject> PlaneHierarchyKeeper::CreatMissileMode(const std::string& missileName,
                                                        const Ref<SceneObject>& prefab) {
  const auto model = Instantiate(prefab);
  // HangMissiles compares this name later to see whether the model can stay.
  if (model) model->Name = missileName;
  return model;
}
void PlaneHierarchyKeeper::DetachMissile() {
  for (const int index : {0, 1}) {
    for (const auto& mount : {LeftMissile(index), RightMissile(index)}) {
      if (!mount) continue;
      for (const auto& missile : mount->Children()) {
        // Parked below this object, the missiles outlive the model they hung on and can be hung on
        // the next one.
        missile->SetParent(&Owner());
        missile->SetActive(false);  // until a model has a place for it
      }
    }
  }
}

void PlaneHierarchyKeeper::ShowWheel(bool shown) {
  if (Wheel) Wheel->SetActive(shown);
}

// ---------------------------------------------------------------- flames

void PlaneHierarchyKeeper::ClearPlaneEngineFlame() {
  // Switched off before they are forgotten, since nothing here could reach them afterwards. The
  // next display equips new ones.
  DisplayEngineFlame(false, PlaneId, isCurrenPlayerPlane);
  _engineFlames.reset();
}
void PlaneHierarchyKeeper::DisplayEngineFlame(bool display, int planeId, bool isCurrenPlayerPlane) {
  if (PrefabHierarchyKeeper && PrefabHierarchyKeeper->PlaneMaterialLoader) {
    PrefabHierarchyKeeper->PlaneMaterialLoader->SetAIRenderer(display);
  }
  // Remembered, so that ClearPlaneEngineFlame and DisplayCurrentPlaneEngineFlame can pass it on
  // again.
  this->isCurrenPlayerPlane = isCurrenPlayerPlane;
  // Flames are made when they are first shown. Later calls just switch them, so another planeId
  // has no effect until ClearPlaneEngineFlame has run.
  if (display && !_engineFlames) {
    _engineFlames = AppearanceControl::EquipEngineInBattlefield(planeId, Model);
    for (const auto& object : *_engineFlames) {
      const auto flame = object->Get<IEngineFlame>();
      // Told once, when the flames are made; a change of the flag later doesn't reach them.
      if (flame && isCurrenPlayerPlane) flame->SetPlaneOwner(true);
    }
  }
  // Hiding flames that were never shown ends here.
  if (!_engineFlames) return;
  for (const auto& flame : *_engineFlames) {
    if (flame) flame->SetActive(display);
  }
}
void PlaneHierarchyKeeper::DisplayCurrentPlaneEngineFlame(bool display) {
  // Repeats the last choice of whose plane it is, for callers that just want to switch the flames.
  DisplayEngineFlame(display, PlaneId, isCurrenPlayerPlane);
}

}  // namespace Tarn
