#pragma once
#include <map>
#include <string>
#include <vector>

#include "battle/units/flight/controls/PresentSwipeGesture.h"
#include "battle/units/flight/manoeuvres/AerobaticType.h"
#include "core/MonoSingleton.h"

class FlyController;
class MyBaseAudioSource;
class PlayerPlaneAction;
class UnitManager;

/// Turns what the player does on the battle's page into orders to his plane.
class FightOperateController : public MonoSingletonAC<FightOperateController> {
 public:
  Ref<PlayerPlaneAction> playerPlaneAction;
  Ref<FlyController> flyController;
  /// Called at each start of the player's plane.
  void SetPlayer(const Ref<SceneObject>& player);

  // ---- weapons
  void ShootingCannon();
  void CancelShootingCannon();
  void LaunchMissile();
  void LaunchMissileGr();
  void LaunchDecoy();

  // ---- flight
  void SpeedingUp();
  void CanncelSpeedingUp();
  void SpeedingDown();
  void CancelSpeedingDown();
  void Dfm();
  void SwitchCamera();

  // ---- manoeuvres
  /// Starts the manoeuvre that belongs to the swipe's direction, if the plane has the energy.
  void FingerSwipe(const Ref<PresentSwipeGesture>& gesture);
  void Climbout();
  void BackRoll();
  void HoriRollLeft();
  void HoriRollRight();
  void BrocastStartAerobaticMsg(AerobaticType aType);
  void WarnEnergyNotEnough();
  /// Of the last swipe: right or left.
  SwipeDirection SwipeSubHorizDir = SwipeDirection::None;

  /// The sound follows the plane.
  void PlaySpecialMoveAudioClip(const std::string& clipID);
  void StopSpecialMoveAudioClip();

 protected:
  void Construct() override;

 private:
  void OnUnitDestroy(const Ref<UnitManager>& unit);
  void OnManualPauseGame(bool paused);
  void OnGameOver();
  /// Tells the event one frame later.
  void Launch(const char* event);

  std::map<std::string, int> _playSpecialClip;               // the last play of each sound
  std::vector<Ref<MyBaseAudioSource>> _audioListBeforPause;  // sounds that go on after the pause
  bool _isGameOver = false;
};
