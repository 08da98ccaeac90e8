/*
 * Keeps the flares and the coloured smoke of a plane. A burst begins with TestFireDecoy, and
 * DropFlare then calls itself later until the shared count of flares is used up; the first flare
 * also starts the time in which the plane is covered. Smokes are kept by colour, so a later
 * message finds the running one and pauses or resumes it. BuildUnit has to run before the rest, as
 * it brings the properties and clears what an earlier round left.
 */
#include "battle/units/planes/PlaneActionBase.h"

#include <algorithm>
#include <limits>

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/effects/hits/ColorSmoke.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/Game.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlaneHierarchyKeeper.h"
#include "battle/units/weapons/DecoyOne.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"
#include "net/realtime/CloudMsgKey.h"

using ObjectPooling::GenericPoolManager;

// One record is made here and filled anew for each message.
PlaneActionBase::PlaneActionBase() : DecoyFireParameters(std::make_shared<Dictionary>()) {}

void PlaneActionBase::BuildUnit(const DictionaryRef& parameters, bool revive) {
  MirrorActionBase::BuildUnit(parameters, revive);
  // The type of the field decides what is read for the key.
  const auto read = [&]<class T>(uint8_t key, Ref<T>& property) { property = parameters->Get<Ref<T>>(key); };
  read(CloudMsgKey::UnitProperty, PlaneProperty);
  read(CloudMsgKey::DecoyProperty, DecoyProperty);
  read(CloudMsgKey::MissileProperty, MissilePropertyToAir);
  read(CloudMsgKey::MissileGrProperty, MissilePropertyToGround);
  read(CloudMsgKey::CannonProperty, CannonProperty);
  GoOnCounting(LastDecoyFireId, *parameters, CloudMsgKey::DecoyFireId);
  PlaneId = PlaneProperty->Id;
  decoyToTime = 0;
  _flaresLeft = 0;  // a new round ends a burst, too
  ActiveDecoyList.clear();
}

void PlaneActionBase::DestroyUnit() {
  MirrorActionBase::DestroyUnit();
  // A DropFlare that is still waiting finds nothing left and ends the burst.
  _flaresLeft = 0;
  // Far enough in the past that the missiles count as back in place.
  LeftMissileFireTime = RightMissileFireTime = LeftMissileGrFireTime = RightMissileGrFireTime = Loaded;
}

// ---------------------------------------------------------------- flares

void PlaneActionBase::DecoyFire_Base() {
  // An object that is switched off drops nothing.
  if (Owner().Active()) TestFireDecoy();
}
void PlaneActionBase::TestFireDecoy() {
  constexpr int kBurst = 5;
  ActiveDecoyList.clear();  // of an earlier burst; they fly on
  // Adds to what is left: a burst begun with 2 flares to go makes 7, and the waiting call and the
  // new one both draw on them.
  _flaresLeft += kBurst;
  // Taken once, so that the flares dropped from here on start alike even if the plane changes its
  // speed.
  _flareSpeed = GetSpeed();
  const int weaponId = DecoyProperty ? DecoyProperty->Id : 0;
  UnitsAudioHelper::PlayClip("Decoy_fire_" + std::to_string(weaponId), Owner().Position());
  DropFlare();
}

void PlaneActionBase::DropFlare() {
  constexpr float kInterval = 0.2f;  // seconds
  // Checked again for each flare, as the plane may have been destroyed during the wait.
  if (!IsAlive() || _flaresLeft <= 0) return;
  const SceneObject& plane = *Keeper->Root;
  // To the left or to the right with about even chances, 10 to 20 units a second.
  const float side = Random::Range(10.f, 20.f) * (Random::Range(0, 100) > 49 ? 1.f : -1.f);
  const float down = Random::Range(3.f, 8.f);
  if (const auto made = GenericPoolManager<DecoyOne>::Inst()->CreatePooled(plane.Position(), {1, 0, 0, 0})) {
    ActiveDecoyList.push_back(made);
    // Half the plane's speed lets the flare fall behind: at 180 it flies ahead at 90, while it
    // drifts aside and down.
    made->StartMove(UnitManager->HashCode, DecoyProperty ? DecoyProperty->Id : 0,
                    plane.Forward() * (_flareSpeed / 2) + plane.Right() * side - plane.Up() * down);
  }
  // Later flares don't prolong a cover that still runs: with a Sustain of 3, a burst at 10 s
  // covers until 13 s, although its last flare drops at about 10.8 s. It counts even if the pool
  // gave no flare.
  if (Clock::Game() >= decoyToTime) decoyToTime = Clock::Game() + (DecoyProperty ? DecoyProperty->Sustain : 0);
  // The count also falls when no flare was made, so a burst always comes to its end.
  if (--_flaresLeft > 0) CallLater(&PlaneActionBase::DropFlare, kInterval);
}

void PlaneActionBase::TellOfDecoy() {
  Dictionary& record = *DecoyFireParameters;
  record.Set(CloudMsgKey::HashCode, UnitManager->HashCode);
  record.Set(CloudMsgKey::WeaponId, DecoyProperty->Id);
  record.Set(CloudMsgKey::ClientTime, static_cast<float>(Clock::Real()));
  record.Set(CloudMsgKey::FireId, LastDecoyFireId);
  // The message carries LastDecoyFireId as it stands; counting it up is up to the caller.
  Game::CloudContainer()->DecoyFire(DecoyFireParameters);
}

float PlaneActionBase::DecoyEffect() const { return DecoyProperty ? DecoyProperty->Effect : 0; }
bool PlaneActionBase::IsDecoyActive() const { return Clock::Game() < decoyToTime; }
float PlaneActionBase::GetNearestDecoyDistance() const {
  float nearest = std::numeric_limits<float>::max();
  // Flares that have burnt out stay in the list until the next burst, so ask IsDecoyActive whether
  // they still matter.
  for (const auto& flare : ActiveDecoyList) {
    if (flare) nearest = std::min(nearest, glm::distance(flare->Owner().Position(), Keeper->Root->Position()));
  }
  return nearest;
}

// ---------------------------------------------------------------- coloured smoke

void PlaneActionBase::ReleaseColorSmoke_Base(int colorId, int releaseResult, float effectSustain) {
  // An entry may be there and hold nothing; it then counts as missing, and a new smoke takes its
  // place.
  const auto found = colorSmokeDic.find(colorId);
  const bool exists = found != colorSmokeDic.end() && found->second;
  const auto smoke = exists ? found->second : StartColorSmoke(colorId, effectSustain);
  if (!smoke) return;
  smoke->ResetEffectSustain(effectSustain);
  // Started and resumed let it run; any other result pauses it, also a smoke that was made just
  // now.
  smoke->PauseEffect(releaseResult != 1 && releaseResult != 3);
}
Ref<ColorSmoke> PlaneActionBase::StartColorSmoke(int colorId, float effectSustain) {
  const auto smoke = GenericPoolManager<ColorSmoke>::Inst()->CreatePooled(Owner().Position(), {1, 0, 0, 0});
  if (!smoke) return nullptr;
  const auto plane = Keeper.As<Tarn::PlaneHierarchyKeeper>();
  // The smoke hangs at the model's SP, or at the plane itself if the model has none.
  const auto place = plane ? plane->SP() : nullptr;
  smoke->StartEffect(UnitManager, place ? place : Ref<SceneObject>(&Owner()), colorId, effectSustain);
  // Kept under its colour, so that the next message for it finds this smoke instead of starting
  // another.
  colorSmokeDic[colorId] = smoke;
  return smoke;
}
Ref<ColorSmoke> PlaneActionBase::GetActiveColorSmoke(int colorId) const {
  const auto found = colorSmokeDic.find(colorId);
  // A paused smoke is still returned as long as it is active.
  return found != colorSmokeDic.end() && found->second && found->second->IsActive() ? found->second : nullptr;
}
float PlaneActionBase::GetColorSmokeRemain(int colorId) const {
  const auto smoke = GetActiveColorSmoke(colorId);
  // Without an active smoke of this colour nothing remains, which reads as 0.
  return smoke ? smoke->Remain() : 0;
}
void PlaneActionBase::ClearColorSmoke(int id) { colorSmokeDic.erase(id); }
Ref<ColorSmoke> PlaneActionBase::FindActiveColorSmoke() const {
  // The map is sorted, so the lowest colour id wins if several are running.
  for (const auto& [id, smoke] : colorSmokeDic) {
    if (smoke && smoke->IsActive() && !smoke->IsPause()) return smoke;
  }
  return nullptr;
}
