/*
 * Runs the player's flight: messages set the power state and the manoeuvre, and DoUpdate turns
 * them and the steering input into one frame of movement. DoStart must come first, because it
 * gives each system its pointer to this controller. The systems share the state held here, such as
 * the nodes, the limits, the current input and the manoeuvre flags. Either Fly or the autopilot
 * moves the plane in a frame, apart from the frame in which the autopilot starts.
 */
#include "battle/units/flight/FlyController.h"

#include "battle/presentation/camera/DFMStateMachine.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/flight/controls/FlightAcceleration.h"
#include "battle/units/flight/manoeuvres/AeroController.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "text/LanguageManager.h"

void FlyController::OnEnable() {
  Messenger::AddListener("StartAerobatic", WhileEnabled(&FlyController::StartAero));
  Messenger::AddListener("UpSpeedAction", WhileEnabled(&FlyController::OnUpSpeedAction));
  Messenger::AddListener("DownSpeedAction", WhileEnabled(&FlyController::OnDownSpeedAction));
}
// Otherwise a plane disabled while speeding up would still be doing so when enabled again.
void FlyController::OnDisable() { powerState = PowerState::Normal; }
void FlyController::OnDestroy() {
  // DoStart shared the address of a member, which must not outlive this object. If another
  // controller has put its own there since, that one stays.
  if (FlightAcceleration::inputSystem == &inputSystem) FlightAcceleration::inputSystem = nullptr;
}

void FlyController::DoStart(AeroController& aero) {
  flySystem.Init(*this);
  balanceSystem.Init(*this);
  pilotSystem.Init(*this);
  followSystem.Init(*this);
  powerSystem.Init(*this);
  aeroManager.Init(*this, aero);
  speedingEffect.Init(*this);
  energyProvider.Init(Owner());
  inputSystem.SetNeutralVector();
  FlightAcceleration::inputSystem = &inputSystem;
  _dfmStateMachine = Get<DFMStateMachine>();
}

float FlyController::CorrectRot(float rot) { return std::abs(rot) <= 0.05f ? 0 : DeltaAngle(0, rot); }

// ---------------------------------------------------------------- what the player wants

void FlyController::PressSpeedUp() {
  // A repeated press keeps the first start time; one after a release sets a new one.
  if (powerState != PowerState::SpeedUp) followSystem.speedUpStartTime = Clock::Game();
  powerState = PowerState::SpeedUp;
}
void FlyController::PressSpeedDown() { powerState = PowerState::SpeedDown; }
void FlyController::ReleaseSpeedUp() { powerState = PowerState::AdjustFromSpeedUp; }
void FlyController::ReleaseSpeedDown() { powerState = PowerState::AdjustFromSpeedDown; }
void FlyController::OnUpSpeedAction(bool pressed) { pressed ? PressSpeedUp() : ReleaseSpeedUp(); }
void FlyController::OnDownSpeedAction(bool pressed) { pressed ? PressSpeedDown() : ReleaseSpeedDown(); }

void FlyController::StartAero(AerobaticType type) {
  if (pilotSystem.isAutoPiloting || isAerobatic) return;
  isAerobatic = true;
  aerobaticType = type;
}

void FlyController::setSpecialReset() {
  isAerobatic = false;
  // The manoeuvre is over, but its manager still gets updates for the last step. The flag below
  // lets the next manoeuvre be prepared.
  aerobaticLastStep = true;
  _aerobaticFlag = true;
}

// ---------------------------------------------------------------- one frame

void FlyController::ResetLimits() {
  // RaiseLimits lets these grow from zero again, so the plane and camera don't swing fully right
  // after a reset.
  cameraMaxPositionX = cameraUpAngleX = cameraDownAngleX = 0;
  modelUpMaxAngleX = modelDownMaxAngleX = modelMaxAngleZ = 0;
}

void FlyController::RaiseLimits() {
  constexpr float kSlowest = 0.2f, kFaster = 0.1f;  // seconds, and how many fewer after a second
  // The time is cut to 0.2 at most and then shrinks to the value in the parameters: down to 0.1
  // takes about a second.
  directionSmoothTime =
      std::max(std::min(directionSmoothTime - kFaster * Clock::Frame(), kSlowest), flyParams.directionSmoothTime);
  const auto raise = [](float& limit, float most, float speed) {
    limit = std::max(std::min(limit + speed * Clock::Frame(), most), 0.f);
  };
  raise(cameraMaxPositionX, flyParams.cameraMaxPositionX, flyParams.cameraPositionXUpTime);
  // The value named a time is a rate: at 0.5 the limit gains half its full size a second and is
  // there after two. The other rates are plain amounts a second.
  raise(modelMaxAngleZ, flyParams.modelMaxAngleZ, flyParams.modelMaxAngleZ * flyParams.modelMaxAngleZUpTime);
  // Both limits reach their full value at the same time.
  const auto raiseBoth = [&](float& up, float mostUp, float& down, float mostDown, float speed) {
    raise(up, mostUp, speed);
    // With 10 of 20 reached upwards and 30 as the most downwards, this gives 15. The floor of 1e-3
    // avoids a division by zero.
    down = up / std::max(mostUp, 1e-3f) * mostDown;
  };
  raiseBoth(modelUpMaxAngleX, flyParams.modelUpMaxAngleX, modelDownMaxAngleX, flyParams.modelDownMaxAngleX,
            flyParams.modelAngleUpTime);
  raiseBoth(cameraUpAngleX, flyParams.cameraUpAngleX, cameraDownAngleX, flyParams.cameraDownAngleX,
            flyParams.cameraAngleUpTime);
}

void FlyController::ReadInput() {
  inputSystem.SetParams(flyParams.sensitivity, flyParams.maxAcceleration, flyParams.inputSmoothCacheCnt);
  inputSystem.DoUpdate();
  currentAcceleration = inputSystem.GetInput();
}

void FlyController::Fly() {
  if (powerOn) {
    // Energy is taken only while speeding up. When it runs out, the state falls to Normal before
    // Move sees it, and the player has to press again.
    if (powerState == PowerState::SpeedUp && !energyProvider.ReduceEnergy()) {
      powerState = PowerState::Normal;
      if (TextManager::Exist()) TextManager::Inst()->ShowDFMTip(LanguageManager::GetValue("OutOfEnergy"));
    }
    powerSystem.Move(powerState);
  }

  // The flag is used up only during a manoeuvre, so Prepare runs in its first frame and not again
  // until the flag is set anew.
  if (isAerobatic && std::exchange(_aerobaticFlag, false)) aeroManager.Prepare();
  if (isAerobatic || aerobaticLastStep) aeroManager.Update();

  // Climbout and FlipFlop leave the player no steering, nor the usual camera. In any other
  // manoeuvre both go on beside it.
  const bool isRoll = aerobaticType != AerobaticType::Climbout && aerobaticType != AerobaticType::FlipFlop;
  if (!isAerobatic || isRoll) {
    flySystem.PlaneRotate(currentAcceleration);
    flySystem.ModelRotate(currentAcceleration);
    followSystem.CameraFollow(currentAcceleration, powerState);
  }
  if (autoFindBalance && !isAerobatic) balanceSystem.KeepBalance(currentAcceleration);
}

void FlyController::DoUpdate() {
  RaiseLimits();
  ReadInput();
  // Input and limits are kept up to date during the autopilot too, so they are current when the
  // player steers again.
  if (!pilotSystem.isAutoPiloting) Fly();
  if (_dfmStateMachine && !isAerobatic && DFMStateMachine::dfmStateEnum != DfmStateEnum::None) {
    _dfmStateMachine->UpdateOfDFMStateMachine();
  }
  pilotSystem.AutoPilot();
}

void FlyController::ResetAfterDestoryUnit() {
  powerState = PowerState::Normal;
  isAerobatic = aerobaticLastStep = false;
  _aerobaticFlag = true;
  aerobaticType = AerobaticType::None;
  pilotSystem.Stop();
  inputSystem.Reset();
  followSystem.Reset();
  flySystem.Reset();
  // The assignment clears the pointer to this controller along with the rest, so Init has to
  // follow.
  balanceSystem = {};
  balanceSystem.Init(*this);
  ResetLimits();
}
