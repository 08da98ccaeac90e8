#include "app/scenes/GameEnv.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/flow/missions/LevelRaceController.h"
#include "battle/flow/missions/NavalBattleController.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "config/modes/GameMode.h"
#include "engine/object/Clock.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "platform/sdk/Recorder.h"
#include "server/player/LocalSettings.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalNumbers.h"
#include "ui/UIDataUtils.h"
#include "ui/hud/HUDPage.h"

namespace TarnGUI {

/// Also works before the page's first update, since held buttons may need the plane at the end of a film.
Ref<PlayerPlaneAction> HUDPage::LivePlane() {
  if (!_plane && BattleContext::PlayerUnitManager) {
    _plane = BattleContext::PlayerUnitManager->Action.As<PlayerPlaneAction>();
  }
  return _plane && _plane->IsAlive() ? _plane : nullptr;
}

void HUDPage::Update() {
  IsControlPad = ProfileMgr::LocalUserProfile()->IsControlPad;
  const auto plane = LivePlane();
  if (!plane) CommandListVisible = false;
  ResumeHeld(plane);
  UpdatePlane(plane);
  UpdateSpeedAndHeight();
  UpdateLives();

  const bool isSecond = CameraManager::Exist() && CameraManager::Inst()->IsCurCam(CameraType::SecCam);
  ForbiddenUse = isSecond;
  SecTipsVisible = isSecond;
  Recording = Recorder::Inst()->IsRecording();
  UpdatePing();
  PlayCannonFireSound();
  UpdateColorSmokeInfo();
  // The player may have turned to another program before the battle began, or during a film.
  if (plane && Tarn::GameEnv::Exist() && Tarn::GameEnv::Inst()->IsLeft) OnPause(true);
}

// ---------------------------------------------------------------- the plane

/// Without a living plane the buttons look ready, and the bars are empty.
void HUDPage::UpdatePlane(const Ref<PlayerPlaneAction>& plane) {
  LifeProgress = plane ? plane->GetHpProgress() : 0;
  // Small changes are shown gradually, large ones at once.
  constexpr float kGlides = 0.1f;
  const float energy = plane ? plane->GetEnergyProgress() : 0, shown = EnergyProgress;
  EnergyProgress = std::abs(energy - shown) < kGlides ? glm::mix(shown, energy, Clock::Frame()) : energy;

  if (plane) UpdateWeapons(plane);
  const bool isTutorial = BattleContext::GameMode == GameMode::TUTORIAL;
  MissileLeftAmount = isTutorial ? 0 : _missilesLeft;
  MissileGrLeftAmount = isTutorial ? 0 : _missilesGrLeft;
  CannonLeftAmount = isTutorial ? 0 : _cannonLeft;
  DecoyLeftAmount = isTutorial ? 0 : _decoysLeft;

  MissileReloaded = !plane || plane->IsMissileReady();
  MissileGrReloaded = !plane || plane->IsMissileGrReady();
  DecoyReloaded = !plane || plane->IsDecoyReady();
  CannonHeatBarVal = plane ? plane->GetCannonProgress() : 0;
  InSpeedUp = plane && plane->InSpeedUp();
  InSpeedDown = plane && plane->InSpeedDown();
  CanDFM = plane && plane->CanDFM();
}

static bool IsEndless(int weaponId) { return weaponId % 10 == 1; }

void HUDPage::UpdateWeapons(const Ref<PlayerPlaneAction>& plane) {
  const auto show = [](const auto& weapon, int& shownId, Property<std::string>& sprite, int& left) {
    if (!weapon) return;
    if (std::exchange(shownId, weapon->Id) != weapon->Id) sprite = UIDataUtils::GetWeaponSprite(weapon->Id);
    left = IsEndless(weapon->Id) ? 0 : weapon->Count;
  };
  show(plane->MissilePropertyToAir, _missileId, MissileSprite, _missilesLeft);
  show(plane->MissilePropertyToGround, _missileGrId, MissileGrSprite, _missilesGrLeft);
  show(plane->CannonProperty, _cannonId, CannonSprite, _cannonLeft);
  if (const auto& decoy = plane->DecoyProperty) _decoysLeft = IsEndless(decoy->Id) ? 0 : std::max(1, decoy->Count);
}

/// Not in every frame, since numbers that change so fast can't be read.
void HUDPage::UpdateSpeedAndHeight() {
  constexpr double kInterval = 0.2;
  if (Clock::Real() - _lastSpeed <= kInterval) return;
  _lastSpeed = Clock::Real();
  const auto plane = LivePlane();
  if (!plane) {
    Height = Speed = 0;
    return;
  }
  const int height = static_cast<int>(std::nearbyint(plane->Owner().Position().y)), rest = height % 10;
  Height = rest >= 0 && rest < 5 ? height - rest : height + 5 - rest;
  const float speed =
      EnterAnimMgr::IsAnimPlaying() && plane->PlaneProperty ? plane->PlaneProperty->NormalSpeed : plane->GetSpeed();
  const int whole = static_cast<int>(speed * planeSpeedDisplayScale);
  Speed = 10 * static_cast<int>(std::nearbyint(static_cast<float>(whole) / 10));
}

void HUDPage::UpdateLives() {
  if (_plane) {
    _lives = _plane->LifeCount;
  } else if (BattleContext::IsOnlineMode()) {
    _lives = 0;
  }
  switch (BattleContext::GameMode) {
    case GameMode::LABS_NAVAL_BATTLE:
      if (const auto naval = BattleManager::Inst()->Get<NavalBattleController>()) _lives = naval->canUsePlaneCount;
      break;
    case GameMode::LEVEL_RACE:
      if (const auto race = BattleManager::Inst()->Get<LevelRaceController>()) _lives = race->canUsePlaneCount;
      break;
    case GameMode::REALTIME_ACT_BDB:
    case GameMode::REALTIME_ACT_CFB:
      // Between two rounds all planes are gone for a moment.
      ReviveTipVisible = _plane && !_plane->IsAlive() && !BattleManager::IsMoviePlaying();
      if (ReviveTipVisible) ReviveTime = std::max(static_cast<int>(std::ceil(_plane->ReviveLeftTime())), 0);
      break;
    default:
      ReviveTipVisible = false;
  }
  LeftLifeAmt = _lives;
}

// ---------------------------------------------------------------- the connection

static Color ColorOfPing(int ping) {
  if (ping <= 300) return {0, 1, 0, 1};
  return ping <= 600 ? Color{1, 235 / 255.f, 4 / 255.f, 1} : Color{1, 0, 0, 1};
}

void HUDPage::UpdatePing() {
  constexpr double kInterval = 1;
  constexpr int kMost = 600;
  if (!ShowPing || Clock::Real() - _lastPing <= kInterval) return;
  _lastPing = Clock::Real();
  const auto rooms = RealtimeClient::Rooms();
  const int ping = rooms->Ping();
  Ping = LocalNumbers::Format(ping > kMost ? "{0}+ms" : "{0}ms", std::min(ping, kMost));
  PingColor = !rooms->Connected() || IsOutOfRealtimeRoom ? Color{0.5f, 0.5f, 0.5f, 1} : ColorOfPing(ping);
}

// ---------------------------------------------------------------- the cannon's sound

void HUDPage::StopCannonAudio() {
  if (!_cannonAudio || !_cannonAudio->IsPlaying()) return;
  _cannonAudio->Stop();
  _cannonAudio->Loop = false;
}

void HUDPage::PlayCannonFireSound() {
  constexpr float kPitch = 1.6f;
  if (!ProfileMgr::LocalSettings()->SoundOn) return;
  const auto plane = LivePlane();
  if (!plane || BattleManager::IsGameOver() || GameRoomMgr::Inst()->GameClosed) return StopCannonAudio();
  if (!_cannonAudio) _cannonAudio = &SceneObject::Create("CannonAudioSource")->Add<AudioSource>();
  _cannonAudio->Pitch = kPitch;
  if (!plane->IsCannonFiring() || !plane->CannonProperty) {
    _cannonAudio->Loop = false;  // the last shot rings out
    return;
  }
  const int id = plane->CannonProperty->Id;
  if (std::exchange(_cannonAudioId, id) != id) {
    StopCannonAudio();
    const std::string clip = "Cannon_fire_" + std::to_string(id);
    _cannonAudio->Clip = UnitsAudioHelper::GetAudioClip(clip);
    _cannonAudio->Volume = UnitsAudioHelper::GetAudioVolume(clip);
  }
  _cannonAudio->Loop = true;
  if (!_cannonAudio->IsPlaying()) _cannonAudio->Play();
}

}  // namespace TarnGUI
