/*
 * Runs the player's plane through its lives: it wires up messages and flight parts, fills energy
 * and cannon heat at each build, and stops firing and cooling at each destruction. Update then
 * works frame by frame on target, cannon, energy, armour and missiles, but only once a plane has
 * been built. Special moves are paid from nowEnergy, which refills in calmer flight and is
 * reported to the energy bar when it changes. Missile hits are softened during aerobatics, and
 * following a target is switched on and off by message. InitUnitAction must come before the first
 * build, since it fetches the flight parts used there.
 */
#include "battle/units/planes/PlayerPlaneAction.h"

#include <algorithm>
#include <cmath>

#include "battle/flow/BattleContext.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/DFMStateMachine.h"
#include "battle/presentation/effects/hits/ColorSmoke.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/Game.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/ExecuteOrder.h"
#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/tuning/FlySystemParamsSetter.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "battle/units/weapons/TargetLockerManager.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/settings/MiscCfgData.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "core/SGData.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "net/realtime/CloudMsgKey.h"
#include "text/LanguageManager.h"

using Tarn::DataScope;
using Tarn::SGData;

namespace {

const PlaneCommonAttrCfgData& Common() { return *CfgDataCollection::Get<PlaneCommonAttrCfgData>(); }

}  // namespace

// ---------------------------------------------------------------- its life

PlayerPlaneAction::PlayerPlaneAction() : ColorSmokeParameters(std::make_shared<Dictionary>()) {}

void PlayerPlaneAction::Awake() {
  // Messages are bound by name, so each string must match the sender's exactly.
  Messenger::AddListener("CannonPress", this, &PlayerPlaneAction::CannonPress);
  Messenger::AddListener("MissileFire1", this, &PlayerPlaneAction::OnMissileFire1);
  Messenger::AddListener("MissileFire2", this, &PlayerPlaneAction::OnMissileFire2);
  Messenger::AddListener("DecoyFire", this, &PlayerPlaneAction::OnDecoyFire);
  Messenger::AddListener("DfmBtn", this, &PlayerPlaneAction::OnDfmBtn);
  Messenger::AddListener("UnitDestroy", this, &PlayerPlaneAction::OnUnitDestroy);
}
void PlayerPlaneAction::OnDestroy() {
  // The camera manager may be gone already when a scene is torn down, so its existence is checked
  // first.
  if (CameraManager::Exist()) CameraManager::Inst()->LeavePlane(&Owner());
}

void PlayerPlaneAction::InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) {
  PlaneActionBase::InitUnitAction(unitManager, parameters);
  _keeper = Keeper.As<Tarn::PlayerPlaneHierarchyKeeper>();
  // As gives null for a keeper of another type. Failing here is clearer than a null access in the
  // lines below.
  if (!_keeper) throw InvalidCast("the player's plane has the keeper of another unit");
  flyController = _keeper->FlyController;
  executeOrder = _keeper->ExecuteOrder;
  targetLockerManager = _keeper->TargetLockerManager;
  // The state machine is optional, unlike the three parts above, which are used later without a
  // check.
  if (_keeper->DFMStateMachine) _keeper->DFMStateMachine->PlayerPlaneAction = this;
  executeOrder->AwakeExecuteOrder();
}

// The base build comes first, because the lines below read PlaneProperty and CannonProperty. The
// free weapons are read before TrySwitchWeapon, which may need them, and NewLife goes out last, so
// listeners meet a finished plane.
void PlayerPlaneAction::BuildUnit(const DictionaryRef& parameters, bool revive) {
  PlaneActionBase::BuildUnit(parameters, revive);
  // T is taken from the field, so the value under each key must be a reference of exactly that
  // field's type.
  const auto read = [&]<class T>(uint8_t key, Ref<T>& property) { property = parameters->Get<Ref<T>>(key); };
  read(CloudMsgKey::FreeMissileProperty, freeMissilePropertyToAir);
  read(CloudMsgKey::FreeMissileGrProperty, freeMissilePropertyToGround);
  read(CloudMsgKey::FreeCannonProperty, freeCannonProperty);
  read(CloudMsgKey::FreeDecoyProperty, freeDecoyProperty);
  nowEnergy = PlaneProperty->MaxEnergy;
  RefreshTargetLockerManagerPara();
  SetUpFlyController();
  RecoverInputAcceleration();
  // This counts down from HotTime, so the full value means a cold cannon.
  _cannonLeftTime = CannonProperty->HotTime;
  _lastFireDecoyTime = Loaded;
  executeOrder->ResetAllAfterBuildUnit();
  TrySwitchWeapon();
  Messenger::Broadcast("NewLife", MessengerMode::DontRequireListener);
}

void PlayerPlaneAction::DestroyUnit() {
  PlaneActionBase::DestroyUnit();
  _lastFireDecoyTime = Loaded;
  _isCannonColing = false;
  // A cooling call still pending would otherwise arrive in the next life and end a cooling that it
  // doesn't belong to.
  CancelCalls(&PlayerPlaneAction::CannonColingCompleted);
  // Clears the button and tells the end of fire only if it was held, so a plane that wasn't firing
  // sends nothing.
  if (std::exchange(_isCannonButtonHoldOn, false)) SendFinishCannonFireEvent();
  Messenger::Broadcast("MSG_SwitchWatchCamera", MessengerMode::DontRequireListener);
  // Recorded before the orders are reset; BuildUnit reads it back for the next life.
  RecordInputAcceleration();
  executeOrder->ResetAllAfterDestoryUnit();
}

void PlayerPlaneAction::Update() {
  if (!PlaneProperty) return;  // it has never been built
  AutoChangeTarget();
  CannonFire();
  RecoverCannonLeftTime();
  EnergyRecover();
  ArmorRecover();
  // After EnergyRecover, so the bar shows this frame's energy.
  SetEnergyBar();
  ReloadMissile();
}

// ---------------------------------------------------------------- flight

void PlayerPlaneAction::SetUpFlyController() {
  flyController->planeSpeed = PlaneProperty->NormalSpeed;
  flyController->agility = PlaneProperty->RotateSpeed;
  FlySystemParamsSetter::ApplyArgsFromConfigFile(flyController);
  FlySystemParamsSetter::ApplyDynamicArgs(flyController);
  // Written last, so the plane's own turning speed stands whatever the two setters above have put
  // there.
  flyController->flyParams.planeRotateSpeed = {PlaneProperty->RotateSpeed, PlaneProperty->RotateSpeed};
}

void PlayerPlaneAction::RecordInputAcceleration() {
  const InputAcceleration& tilt = flyController->inputSystem.inputAcceleration;
  // The keys must be the same as in RecoverInputAcceleration, and Scene scope must be used in
  // both.
  SGData::Put("inputAcceleration_az", tilt.Az, DataScope::Scene);
  SGData::Put("inputAcceleration_ax", tilt.Ax, DataScope::Scene);
}
void PlayerPlaneAction::RecoverInputAcceleration() {
  InputAcceleration& tilt = flyController->inputSystem.inputAcceleration;
  // The present tilt is the fallback, so a first life with nothing recorded keeps what it has.
  tilt.Az = SGData::Get("inputAcceleration_az", DataScope::Scene).To<glm::vec3>(tilt.Az);
  tilt.Ax = SGData::Get("inputAcceleration_ax", DataScope::Scene).To<glm::vec3>(tilt.Ax);
}

float PlayerPlaneAction::GetSpeed() {
  return flyController->powerSystem.currentSpeed + flyController->powerSystem.currentGravitySpeed;
}
bool PlayerPlaneAction::IsAerobatic() const { return flyController->isAerobatic; }
bool PlayerPlaneAction::InSpeedUp() const { return flyController->powerState == PowerState::SpeedUp; }
bool PlayerPlaneAction::InSpeedDown() const { return flyController->powerState == PowerState::SpeedDown; }
bool PlayerPlaneAction::IsAutoPilot() const { return flyController->pilotSystem.isAutoPiloting; }
bool PlayerPlaneAction::IsInTutorial() { return BattleContext::GameMode == GameMode::TUTORIAL; }

// ---------------------------------------------------------------- energy

float PlayerPlaneAction::GetEnergyProgress() const {
  // Clamped because energy can fall below 0, then rounded to hundredths. 333 of 1000 gives 0.33;
  // an exact half goes to the even side by default, so 375 of 3000 is 0.125 and gives 0.12.
  return std::nearbyint(std::clamp(nowEnergy / PlaneProperty->MaxEnergy, 0.f, 1.f) * 100) / 100;
}
bool PlayerPlaneAction::HasEnergy() const { return nowEnergy > 0; }
// There is no floor here: energy may become negative, which HasEnergy counts as empty, and
// recovery must first make up the debt.
void PlayerPlaneAction::ReduceEnergy(float deltaVal) { nowEnergy -= deltaVal; }
bool PlayerPlaneAction::HasEnegyToSpecialMove() const {
  // Compares with the cheapest of the three moves at full price, without the plane's
  // MotionConsumeReduce.
  return nowEnergy >=
         std::min({Common().ClimboutConsumption, Common().BackRollConsumption, Common().HoriRollConsumption});
}
bool PlayerPlaneAction::EnoughEnergyToSpecialMove(float progress) const {
  if (!PlaneProperty) return false;
  // Progress is a share of the full bar, so the cost is turned into one too. A roll of 200 with a
  // reduction of 0.1 costs 180; of 1000 that is 0.18, and progress must be above it.
  const float cost = Common().HoriRollConsumption * (1 - PlaneProperty->MotionConsumeReduce);
  return cost / PlaneProperty->MaxEnergy < progress;
}
bool PlayerPlaneAction::EnoughEnergyAndNotInSpecialMove(float _needEnergy) {
  // Checked before the tutorial, so even there a new move can't begin during another. In the
  // tutorial moves are free and nothing is taken.
  if (IsAerobatic()) return false;
  if (IsInTutorial()) return true;
  const float cost = _needEnergy - PlaneProperty->MotionConsumeReduce * _needEnergy;
  // Energy must exceed the cost. A need of 300 with a reduction of 0.2 costs 240, and exactly 240
  // is refused.
  if (nowEnergy <= cost) return false;
  nowEnergy -= cost;
  return true;
}
bool PlayerPlaneAction::EnoughEnergyToClimbout() {
  return EnoughEnergyAndNotInSpecialMove(Common().ClimboutConsumption);
}
bool PlayerPlaneAction::EnoughEnergyToBackRoll() {
  return EnoughEnergyAndNotInSpecialMove(Common().BackRollConsumption);
}
bool PlayerPlaneAction::EnoughEnergyToHoriRoll() {
  return EnoughEnergyAndNotInSpecialMove(Common().HoriRollConsumption);
}

void PlayerPlaneAction::EnergyRecover() {
  // Nothing comes back during aerobatics or while speeding up.
  if (IsAerobatic() || InSpeedUp() || nowEnergy >= PlaneProperty->MaxEnergy) return;
  nowEnergy = std::min(nowEnergy + PlaneProperty->EnergyAddPerSec * Clock::Frame(), PlaneProperty->MaxEnergy);
}
void PlayerPlaneAction::SetEnergyBar() {
  if (Approximately(_lastEnergy, nowEnergy)) return;
  // Measured against the last energy sent, so it must be worked out before _lastEnergy is
  // overwritten. With a climbout consumption of 300, a fall from 1000 to 700 is large; a rise
  // never is.
  const bool largeDrop = _lastEnergy - nowEnergy >= Common().ClimboutConsumption;
  _lastEnergy = nowEnergy;
  Messenger::Broadcast("SetEnergyBar", GetEnergyProgress(), largeDrop, MessengerMode::DontRequireListener);
}

// ---------------------------------------------------------------- armour

void PlayerPlaneAction::ArmorRecover() {
  // A dead plane must not regain armour, and a plane without a recovery rate is left alone.
  if (PlaneProperty->ArmorRecoverPerSec <= 0 || HP >= PlaneProperty->HP || !IsAlive()) return;
  HP = std::min(HP + PlaneProperty->ArmorRecoverPerSec * Clock::Frame(), PlaneProperty->HP);
}
float PlayerPlaneAction::ModifyDamage(float originDamage, DamageSource damageSource, float& damageReduce) const {
  const bool dodges = damageSource == DamageSource::Missile && IsAerobatic();
  // DamageReduce is a fixed amount, not a share. With 20, a missile's 50 becomes 30, and its 15
  // becomes 0 with 15 reported as reduced. Other sources, and missiles outside aerobatics, pass in
  // full.
  const float damage = dodges ? std::max(originDamage - PlaneProperty->DamageReduce, 0.f) : originDamage;
  damageReduce = originDamage - damage;
  return damage;
}
void PlayerPlaneAction::ApplyDamage(int attackerHashCode, float damage, DamageSource damageSource,
                                    float& damageReduce) {
  const float rest = ModifyDamage(damage, damageSource, damageReduce);
  // Takes the reduction reported by the base, so that the caller's damageReduce keeps the part
  // dodged here.
  float ofOthers = 0;
  PlaneActionBase::ApplyDamage(attackerHashCode, rest, damageSource, ofOthers);
}

// ---------------------------------------------------------------- coloured smoke

int PlayerPlaneAction::DoReleaseColorSmoke(int colorId) {
  int result = 1;
  auto smoke = GetActiveColorSmoke(colorId);
  if (smoke) {
    // Read before the toggle below: a paused smoke is about to be resumed (3), a running one to be
    // paused (2).
    result = smoke->IsPause() ? 3 : 2;
    smoke->PauseEffect(!smoke->IsPause());
  } else {
    smoke = StartColorSmoke(colorId, CfgDataCollection::Get<MiscCfgData>()->ColorSmokeSustain);
  }
  // Starting may yield no smoke; then nothing is recorded or sent.
  if (!smoke) return result;
  // One dictionary serves every release, and each key is overwritten before sending.
  Dictionary& record = *ColorSmokeParameters;
  record.Set(CloudMsgKey::HashCode, UnitManager->HashCode);
  record.Set(CloudMsgKey::ColorSmokeId, colorId);
  record.Set(CloudMsgKey::ClientTime, static_cast<float>(Clock::Real()));
  record.Set(CloudMsgKey::ColorSmokeReleaseResult, result);
  // Under this key travels the smoke's remaining time, not the cannon's.
  record.Set(CloudMsgKey::CannonLeftTime, smoke->Remain());
  Game::CloudContainer()->ReleaseColorSmoke(ColorSmokeParameters);
  return result;
}

// ---------------------------------------------------------------- following a target

bool PlayerPlaneAction::CanDFM() const {
  if (!LockedTarget()) return false;
  const glm::vec3 way = LockedTarget()->Position() - Owner().Position();
  const bool looksAround = CameraManager::Exist() && CameraManager::Inst()->IsCurCam(CameraType::SecCam);
  // Both sides are squared, which saves a root: a way of (300, 0, 400) counts as 250000. With the
  // SecCam camera active, following is refused at any distance.
  return glm::dot(way, way) < DFMStateMachine::DfmSqrDis && !looksAround;
}
void PlayerPlaneAction::OnDfmBtn() {
  // Leaving comes first and has no conditions, so the player can stop even when the target has
  // moved out of range.
  if (DFMStateMachine::dfmStateEnum != DfmStateEnum::None) {
    Messenger::Broadcast("DfmExit", MessengerMode::DontRequireListener);
  } else if (CanDFM()) {
    Messenger::Broadcast("DfmBegin", MessengerMode::DontRequireListener);
  } else if (TextManager::Exist()) {
    // The second text is for a target that can't be followed now, the first for having no target.
    TextManager::Inst()->ShowDFMTip(LanguageManager::GetValue(LockedTarget() ? "DFMMsg2" : "DFMMsg1"));
  }
}
void PlayerPlaneAction::OnUnitDestroy(const Ref<::UnitManager>& unitManager) {
  // The message comes for any destroyed unit; only the loss of the locked target ends the
  // following.
  if (LockedTarget() == &unitManager->Owner() && DFMStateMachine::dfmStateEnum != DfmStateEnum::None) {
    Messenger::Broadcast("DfmExit", MessengerMode::DontRequireListener);
  }
}
