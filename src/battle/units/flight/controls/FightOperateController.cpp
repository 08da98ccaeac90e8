/*
 * Checks whether a press or swipe is allowed now, and passes it on as an event instead of calling
 * the plane's parts directly. `SetPlayer` has to come before swipes and camera switches, because
 * they read the components it looks up. Swipes run through `FingerSwipe`, which checks state and
 * energy, to a manoeuvre that broadcasts its start and plays its sound. The plays are remembered,
 * so that a pause, the end of the game or the loss of the plane can act on them.
 */
#include "battle/units/flight/controls/FightOperateController.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/audio/MyBaseAudioSource.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/DFMStateMachine.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/presentation/camera/SecondCameraUtil.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/FlyController.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"
#include "text/LanguageManager.h"

using Tarn::TimeEx;

// An event that nobody listens to is no error here.
template <class... A>
static void Tell(const char* event, const A&... arguments) {
  Messenger::Broadcast(event, arguments..., MessengerMode::DontRequireListener);
}

void FightOperateController::Construct() {
  Messenger::AddListener("UnitDestroy", this, &FightOperateController::OnUnitDestroy);
  Messenger::AddListener("ManualPauseGame", this, &FightOperateController::OnManualPauseGame);
  Messenger::AddListener("GameOver", this, &FightOperateController::OnGameOver);
}

void FightOperateController::SetPlayer(const Ref<SceneObject>& player) {
  flyController = player->Get<FlyController>();
  playerPlaneAction = player->Get<PlayerPlaneAction>();
  // Forgets the plays of the last start without stopping them, and lets sounds resume after a
  // pause again.
  _playSpecialClip.clear();
  _isGameOver = false;
  const auto camera = CameraManager::Exist() ? CameraManager::Inst()->secCamera : nullptr;
  if (const auto second = camera ? camera->Get<SecondCameraUtil>() : nullptr) second->Init(player, &camera->Owner());
}

// ---------------------------------------------------------------- weapons

void FightOperateController::ShootingCannon() {
  if (!TimeEx::IsPaused()) Tell("CannonPress", true);
}
// Unlike the press, this goes out during a pause too; otherwise a cannon held down when the pause
// began would never hear of the release.
void FightOperateController::CancelShootingCannon() { Tell("CannonPress", false); }

static Routine TellLater(const char* event) {
  // The pause is checked before this wait and not again after it.
  co_await NextFrame;
  Tell(event);
}
void FightOperateController::Launch(const char* event) {
  if (!TimeEx::IsPaused()) Run(TellLater(event));
}
void FightOperateController::LaunchMissile() {
  constexpr float kTooSoon = 2;  // seconds after the plane has come into the picture
  // While the entrance still runs, missiles are held back for its first 2 seconds only. The second
  // missile and the decoy have no such limit.
  if (!EnterAnimMgr::IsAnimPlaying() || EnterAnimMgr::Inst()->PlayedTime() >= kTooSoon) Launch("MissileFire1");
}
void FightOperateController::LaunchMissileGr() { Launch("MissileFire2"); }
void FightOperateController::LaunchDecoy() { Launch("DecoyFire"); }

// ---------------------------------------------------------------- flight

/// Not while the plane is flown into the picture.
template <class... A>
static void Steer(const char* event, const A&... arguments) {
  if (!EnterAnimMgr::IsAnimPlaying()) Tell(event, arguments...);
}
void FightOperateController::SpeedingUp() { Steer("UpSpeedAction", true); }
void FightOperateController::CanncelSpeedingUp() { Steer("UpSpeedAction", false); }
void FightOperateController::SpeedingDown() { Steer("DownSpeedAction", true); }
void FightOperateController::CancelSpeedingDown() { Steer("DownSpeedAction", false); }
void FightOperateController::Dfm() { Steer("DfmBtn"); }

void FightOperateController::SwitchCamera() {
  const auto cameras = CameraManager::Inst();
  const bool isMain = cameras->IsCurCam(CameraType::MainCam);
  // Switches only between the main and the second camera. During a manoeuvre, or with another
  // camera in use, the press does nothing.
  if (flyController->isAerobatic || (!isMain && !cameras->IsCurCam(CameraType::SecCam))) return;
  cameras->ChangToCamera(isMain ? cameras->secCamera : cameras->mainCamera);
  Tell("MSG_SwitchCamera");
}

// ---------------------------------------------------------------- manoeuvres

void FightOperateController::FingerSwipe(const Ref<PresentSwipeGesture>& gesture) {
  // Asks for a player first, since the checks below read his `flyController`.
  if (!BattleContext::Player || BattleManager::IsMoviePlaying()) return;
  if (EnterAnimMgr::IsAnimPlaying() || flyController->isAerobatic) return;
  // A scale below 1 rules out slow motion as well as a stopped clock.
  if (flyController->pilotSystem.isAutoPiloting || Clock::Scale < 1) return;
  // Stored before the energy is checked, so a refused swipe changes it too.
  SwipeSubHorizDir = gesture->SubHorizDirection;

  using Controller = FightOperateController;
  // Takes the manoeuvre as a member pointer, so each direction below pairs its own energy check
  // with its own method.
  const auto start = [this](bool hasEnergy, void (Controller::*manoeuvre)()) {
    hasEnergy ? (this->*manoeuvre)() : WarnEnergyNotEnough();
  };
  switch (gesture->Direction) {
    case SwipeDirection::Up:
      return start(playerPlaneAction->EnoughEnergyToClimbout(), &Controller::Climbout);
    case SwipeDirection::Down:
      return start(playerPlaneAction->EnoughEnergyToBackRoll(), &Controller::BackRoll);
    // Diagonal swipes count as sideways: `UpperRight` rolls right just as `Right` does.
    case SwipeDirection::Right:
    case SwipeDirection::UpperRight:
    case SwipeDirection::LowerRight:
      return start(playerPlaneAction->EnoughEnergyToHoriRoll(), &Controller::HoriRollRight);
    case SwipeDirection::Left:
    case SwipeDirection::UpperLeft:
    case SwipeDirection::LowerLeft:
      return start(playerPlaneAction->EnoughEnergyToHoriRoll(), &Controller::HoriRollLeft);
    default:
      return;
  }
}

// Neither this nor the other three manoeuvres checks energy or state. `FingerSwipe` does that, so
// any other caller has to do it first.
void FightOperateController::Climbout() {
  BrocastStartAerobaticMsg(AerobaticType::Climbout);
  PlaySpecialMoveAudioClip("SpecialMove_Climbout");
}
void FightOperateController::BackRoll() {
  BrocastStartAerobaticMsg(AerobaticType::FlipFlop);
  PlaySpecialMoveAudioClip("SpecialMove_BackRoll1");
}
void FightOperateController::HoriRollLeft() {
  BrocastStartAerobaticMsg(AerobaticType::RollLeft);
  PlaySpecialMoveAudioClip("SpecialMove_HoriRoll");
}
void FightOperateController::HoriRollRight() {
  BrocastStartAerobaticMsg(AerobaticType::RollRight);
  PlaySpecialMoveAudioClip("SpecialMove_HoriRoll");
}

void FightOperateController::BrocastStartAerobaticMsg(AerobaticType aType) {
  // The exit goes out before the start, so that its listeners hear of the end of that mode before
  // the manoeuvre begins.
  if (DFMStateMachine::dfmStateEnum != DfmStateEnum::None) Tell("DfmExit");
  Tell("StartAerobatic", aType);
}

void FightOperateController::WarnEnergyNotEnough() {
  if (TextManager::Exist()) TextManager::Inst()->ShowDFMTip(LanguageManager::GetValue("OutOfEnergy"));
  if (BattleUIAgent::Exist()) BattleUIAgent::Inst()->EnableEnergyAnim(true);
}

// ---------------------------------------------------------------- their sounds

void FightOperateController::PlaySpecialMoveAudioClip(const std::string& clipID) {
  if (playerPlaneAction) {
    // Both rolls use the same clip, so a new roll replaces the number of the one before.
    _playSpecialClip[clipID] = UnitsAudioHelper::PlayClip(clipID, Ref<SceneObject>(&playerPlaneAction->Owner()));
  }
}

void FightOperateController::StopSpecialMoveAudioClip() {
  // Empties the map while taking the plays out, so a second call has nothing left to stop.
  for (const auto& [clip, play] : std::exchange(_playSpecialClip, {})) UnitsAudioHelper::StopClip(play);
}

void FightOperateController::OnUnitDestroy(const Ref<UnitManager>& unit) {
  if (unit->IsCurrentPlayer()) StopSpecialMoveAudioClip();
}

void FightOperateController::OnManualPauseGame(bool paused) {
  if (!paused) {
    // The list is emptied here, so a repeated resume starts nothing twice. After the end of the
    // game the sounds stay silent.
    for (const auto& source : std::exchange(_audioListBeforPause, {})) {
      if (source && source->audioSource && !_isGameOver) source->audioSource->Play();
    }
    return;
  }
  std::vector<int> plays;
  for (const auto& [clip, play] : _playSpecialClip) plays.push_back(play);
  _audioListBeforPause = UnitsAudioHelper::GetAudioSourceList(plays);
  // Keeps only sounds that are playing right now; otherwise the resume would start finished ones
  // again. It also drops the null entries, which the loop below relies on.
  std::erase_if(_audioListBeforPause, [](const auto& source) {
    return !source || !source->audioSource || !source->audioSource->IsPlaying();
  });
  for (const auto& source : _audioListBeforPause) source->audioSource->Pause();
}

void FightOperateController::OnGameOver() {
  // Sounds that are paused at this moment don't come back, and the flag keeps later pauses from
  // bringing any back.
  _audioListBeforPause.clear();
  _isGameOver = true;
}
