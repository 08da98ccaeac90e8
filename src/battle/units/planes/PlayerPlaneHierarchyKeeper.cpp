/*
 * Keeps the player's plane in the scene: the chain of nodes that flight and camera move, the model
 * below it, and the engine's sound. A build loads a new model only when the plane's id differs
 * from the last one, then equips it with weapons, flames and air effects and brings all nodes back
 * to rest. Validate must have found the nodes first, as the model is hung on one of them. Each
 * frame the muzzles are turned along the model and the sound follows the power state.
 */
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"

#include "battle/flow/BattleContext.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/DFMStateMachine.h"
#include "battle/presentation/camera/FadeControl.h"
#include "battle/presentation/camera/PlayerEnterAnimTrigger.h"
#include "battle/presentation/effects/hits/ExplosionManager.h"
#include "battle/presentation/effects/plane/AppearanceControl.h"
#include "battle/presentation/effects/plane/SonicBoom.h"
#include "battle/presentation/effects/plane/SpeedLineManager.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/ExecuteOrder.h"
#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/manoeuvres/AeroController.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "battle/units/planes/PlayerPlanePrefabHierarchyKeeper.h"
#include "battle/units/weapons/TargetLockerManager.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "core/content/Loader.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/sync/SyncRatation.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"

namespace Tarn {
namespace {

// Puts an object back to its parent's origin, unturned; scale is kept and null is ignored.
void Rest(const Ref<SceneObject>& object) {
  if (!object) return;
  object->SetLocalPosition({0, 0, 0});
  object->SetLocalRotation({1, 0, 0, 0});
}

/// How the engine sounds, compared with calm flight.
struct EngineTone {
  // Added to the calm volume, not multiplied: 0.4 with 0.6 makes 1.
  float Louder;
  // The pitch itself, with 1 for calm flight.
  float Pitch;
  float Seconds;  // until it sounds so
};
EngineTone ToneOf(const FlyController& flight) {
  switch (flight.powerState) {
    case PowerState::SpeedUp:
      // Uses the flight's own speedUpTime, so the sound swells over the same time as the speed
      // setting.
      return {0.6f, 2.5f, flight.flyParams.speedUpTime};
    case PowerState::SpeedDown:
      return {-0.1f, 0.8f, 0.3f};
    case PowerState::AdjustFromSpeedUp:
      return {0, 1, 0.2f};
    // Calm flight and any state not named above come back to the normal tone.
    default:
      return {0, 1, 0.3f};
  }
}

}  // namespace

Ref<PlayerPlaneAction> PlayerPlaneHierarchyKeeper::PlayerPlaneAction() const {
  const auto action = UnitManager ? UnitManager->Action : nullptr;
  const auto own = action.As<::PlayerPlaneAction>();
  // No manager or no action yet gives null; only an action of another type is an error.
  if (action && !own) throw InvalidCast("the player's plane has the action of another unit");
  return own;
}

void PlayerPlaneHierarchyKeeper::Validate() {
  PlaneHierarchyKeeper::Validate();
  FlyController = Get<::FlyController>();
  AeroController = Get<::AeroController>();
  TargetLockerManager = Get<::TargetLockerManager>();
  ExecuteOrder = Get<Tarn::ExecuteOrder>();
  DFMStateMachine = Get<::DFMStateMachine>();
  PlayerEnterAnimTrigger = Get<::PlayerEnterAnimTrigger>();
  MainCamera = Owner().GetInChildren<Camera>(true);
  SpeedLineManager = Owner().GetInChildren<::SpeedLineManager>(true);
  const auto find = [](const Ref<SceneObject>& parent, const char* name) {
    // A missing parent gives null, so one gap in the chain leaves everything below it null.
    // Parents must therefore be looked up before their children.
    return parent ? parent->Find(name) : nullptr;
  };
  CameraOffset = find(Root, "CameraOffset");
  CameraAero = find(CameraOffset, "CameraAero");
  CameraOffsetTemp = find(Root, "CameraOffsetTemp");
  PlayerTemp = find(Root, "PlayerTemp");
  Fighter = find(Root, "Fighter");
  FighterRotate = find(Fighter, "FighterRotate");
  AeroRotate = find(FighterRotate, "AeroRotate");
  LayerX = find(AeroRotate, "LayerX");
  EccentricWheel = find(LayerX, "EccentricWheel");
  Master = find(LayerX, "Master");
  Model = nullptr;  // comes with the build
}

// ---------------------------------------------------------------- its life

void PlayerPlaneHierarchyKeeper::BuildUnit(const DictionaryRef& parameters, bool revive) {
  const auto plane = parameters->Get<Ref<PlaneProperty>>(CloudMsgKey::UnitProperty);
  // A revival in the same plane keeps its model. A new model is loaded before the base build,
  // which then runs with it in place.
  if (UnitId != plane->Id) LoadModel(plane, *parameters);
  PlaneHierarchyKeeper::BuildUnit(parameters, revive);
  ResetPosition();
  if (FlyAudioSource && _orgPlaneVolome >= 0) {  // in calm flight, however fast his last one was
    FlyAudioSource->Volume = _orgPlaneVolome;
    FlyAudioSource->Pitch = 1;
    // The smoothing keeps its speed between frames; left over, it would push volume and pitch away
    // from calm again.
    _volumeVelocity = _pitchVelocity = 0;
  }
  if (PlayerEnterAnimTrigger) Run(PlayerEnterAnimTrigger->Play(revive));
}

void PlayerPlaneHierarchyKeeper::LoadModel(const Ref<PlaneProperty>& plane, const Dictionary& parameters) {
  // Must come before the model is destroyed, or the missiles hanging on its mounts would go with
  // it.
  DetachMissile();
  if (Model) Destroy(Model);
  UnitId = plane->Id;
  const std::string name = CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlanePrefabName(plane->Id);
  const auto model = Instantiate(Loader::PlayerPlanePrefabLoader(name), EccentricWheel);
  const auto keeper = model ? model->Get<PlayerPlanePrefabHierarchyKeeper>() : nullptr;
  // Stops before SetUp, which needs the keeper for all its places.
  if (!keeper) return Log::Error("The plane " + name + " can't be flown: its template is missing or has no keeper.");
  model->Name = "Model";
  auto& follower = model->Add<SyncRatation>();
  follower.master = Master;
  follower.client = model;
  // ResetPosition restores the model's rotation but not its position, so this small sideways shift
  // lasts as long as the model.
  model->SetLocalPosition({0.05f, 0, 0});
  model->SetLocalRotation({1, 0, 0, 0});

  // The pointer only tells the compiler which T is meant and is never read. A weapon that wasn't
  // given has id 0.
  const auto idOf = [&]<class T>(uint8_t key, T*) {
    const auto weapon = parameters.Get<Ref<T>>(key);
    return weapon ? weapon->Id : 0;
  };
  keeper->SetUp(plane->Id, plane->CoatId, false, true, true, false);
  SetUp(plane->Id, idOf(CloudMsgKey::CannonProperty, static_cast<CannonProperty*>(nullptr)),
        idOf(CloudMsgKey::MissileProperty, static_cast<MissileProperty*>(nullptr)),
        idOf(CloudMsgKey::MissileGrProperty, static_cast<MissileProperty*>(nullptr)), keeper);
}

void PlayerPlaneHierarchyKeeper::SetUp(int planeId, int cannonId, int missileAirId, int missileGrId,
                                       const Ref<PlayerPlanePrefabHierarchyKeeper>& keeper) {
  // Keeper and Model are set first, since the equipping below works on them.
  PrefabHierarchyKeeper = keeper;
  Model = &keeper->Owner();
  Wheel = keeper->Wheel;
  ShowWheel(false);
  if (FlyAudioSource) FlyAudioSource->Clip = UnitsAudioHelper::GetAudioClip("PlaneFlySound");
  AssemblyMissile(missileAirId, planeId, false);
  // Missiles against the ground are hung only in game modes that allow them.
  if (GameModeHelper::MissileGrEnableMode(BattleContext::GameMode)) AssemblyMissileGr(missileGrId, planeId, false);
  AssemblyGunFire(cannonId, planeId);

  // Flames kept from the former model have to go before those of the new one are shown.
  ClearPlaneEngineFlame();
  DisplayEngineFlame(true, planeId, true);
  // Hangs on Root, which stays when models change, so it is made once. The trail and wing airflow
  // belong to the model and are equipped anew each time.
  if (!_airFlow) _airFlow = AppearanceControl::EquipAirFlow(Root);
  AppearanceControl::EquipTrail(Model, true);
  AppearanceControl::EquipWingAirflow(planeId, Model);
  // A model without SO gets its sonic boom at Root instead.
  SonicBoom1 = AppearanceControl::EquipSonicBoombEffect(keeper->SO ? keeper->SO : Root);
  if (keeper->SO2) {
    SonicBoom2 = AppearanceControl::EquipSonicBoombEffect(keeper->SO2);
    // The second boom exists only on models with SO2 and is marked as subordinate to the first.
    if (SonicBoom2) SonicBoom2->SetSubsidiary(true);
  }
  PlaneId = planeId;
}

void PlayerPlaneHierarchyKeeper::ResetUnit() {
  PlaneHierarchyKeeper::ResetUnit();
  if (FadeControl::Exist()) FadeControl::Inst()->SetToBlack();
}
void PlayerPlaneHierarchyKeeper::DestroyUnit() {
  // The explosion takes its place from the model before the base takes the unit down.
  if (Model) ExplosionManager::PlayerPlaneExplosion(Model->Position());
  PlaneHierarchyKeeper::DestroyUnit();
}

void PlayerPlaneHierarchyKeeper::ResetPosition() {
  // The camera may hang elsewhere by now. It goes back below Root before the loop, because the
  // rest pose is relative to the parent.
  if (CameraOffset) CameraOffset->SetParent(Root);
  for (const auto& object :
       {Fighter, FighterRotate, AeroRotate, LayerX, CameraOffset, CameraAero, PlayerTemp, CameraOffsetTemp}) {
    Rest(object);
  }
  if (Model) Model->SetLocalRotation({1, 0, 0, 0});
}
void PlayerPlaneHierarchyKeeper::ResetFighter() { Rest(Fighter); }

// ---------------------------------------------------------------- each frame

void PlayerPlaneHierarchyKeeper::Update() {
  for (const auto& muzzle : {CannonGun(), CannonGun2()}) {
    // Set in world space every frame, so the flashes point along the model's nose however their
    // parents are turned. A muzzle exists only with a model, so Model needs no check of its own.
    if (muzzle) muzzle->SetRotation(LookRotation(Model->Forward()));
  }
  PlayFlyAudio();
}

void PlayerPlaneHierarchyKeeper::PlayFlyAudio() {
  // With sound switched off, volume and pitch are left where they are.
  if (!FlyAudioSource || !FlyController || !ProfileMgr::LocalSettings()->SoundOn) return;
  // Negative means not yet taken. The calm volume must be read before the first change below,
  // because every later target is reckoned from it.
  if (_orgPlaneVolome < 0) _orgPlaneVolome = FlyAudioSource->Volume;
  const EngineTone tone = ToneOf(*FlyController);
  FlyAudioSource->Volume =
      SmoothDamp(FlyAudioSource->Volume, _orgPlaneVolome + tone.Louder, _volumeVelocity, tone.Seconds, Clock::Frame());
  FlyAudioSource->Pitch = SmoothDamp(FlyAudioSource->Pitch, tone.Pitch, _pitchVelocity, tone.Seconds, Clock::Frame());
}

}  // namespace Tarn
