/*
 * Turns a pilot's decisions into shots, and keeps his life in step with the plane's. On build and
 * teardown the base class does its work first, then the control next to the keeper gets a new
 * pilot or retires the old one. Each kind of shot has its own running id, raised here before it is
 * fired and reported.
 */
#include "battle/ai/units/AIPlaneAction.h"

#include "battle/ai/units/AIControl.h"
#include "battle/ai/units/AIPlaneHierarchyKeeper.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "engine/object/Clock.h"
#include "net/realtime/CloudMsgKey.h"

void AIPlaneAction::InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) {
  MirrorPlaneAction::InitUnitAction(unitManager, parameters);
  _keeper = Keeper.As<AIPlaneHierarchyKeeper>();
}
void AIPlaneAction::BuildUnit(const DictionaryRef& parameters, bool revive) {
  MirrorPlaneAction::BuildUnit(parameters, revive);
  AiID = parameters->Get<int>(CloudMsgKey::AIId);
  BindScore = parameters->Get<int>(CloudMsgKey::BindScore);
  // Comes after AiID is set, because InitOnBuild reads it back from this action to choose the
  // pilot: 20000 gives an AIEntity, 20001 an AIPlaneEntity.
  _keeper->Control->InitOnBuild();
}
void AIPlaneAction::DestroyUnit() {
  MirrorPlaneAction::DestroyUnit();
  if (_keeper) _keeper->Control->ClearEntity();
}
float AIPlaneAction::GetSpeed() { return _keeper->Control->GetCurrentSpeed(); }
void AIPlaneAction::SetHpScale(float hpScale) {
  // Scales what is there, so a second call adds to the first: 0.5 twice leaves a quarter.
  UnitProperty->HP *= hpScale;
  HP = OriginalHp();
}

// ---------------------------------------------------------------- weapons

void AIPlaneAction::CannonFireStart(float, float) {
  // One id for the whole burst: each CannonFire until the next start passes the same one.
  LastCannonFireId++;
  TellOfBurst(true, CannonProperty->HotTime + 1);
}
void AIPlaneAction::CannonFireStop() { TellOfBurst(false, CannonProperty->HotTime + 1); }
void AIPlaneAction::CannonFire() {
  CannonFire_Base(UnitManager, CannonProperty, Owner().Position(), Owner().Rotation(), LastCannonFireId, true);
}

void AIPlaneAction::MissileFire(const Ref<::UnitManager>& targetUnitMnager) {
  LastMissileFireId++;
  MissileFire_Base(LastMissileFireId, UnitManager, MissilePropertyToAir,
                   CfgDataCollection::Get<PlaneCommonAttrCfgData>()->AiMissileInitSpeed, glm::vec3(0),
                   Owner().Position(), Owner().Rotation(), targetUnitMnager, true);
  // Odd ids leave from the left and even ones from the right, so the sides take turns.
  const bool isLeft = LastMissileFireId % 2 == 1;
  _keeper->SetMissileModeVisible(false, 0, isLeft);
  (isLeft ? LeftMissileFireTime : RightMissileFireTime) = Clock::Real();
  TellOfMissile(MissilePropertyToAir, LastMissileFireId, targetUnitMnager, isLeft);
}

void AIPlaneAction::DecoyFire() {
  LastDecoyFireId++;
  DecoyFire_Base();
  TellOfDecoy();
}
