#pragma once
#include "core/MonoSingleton.h"

class Camera;

/// What the camera does while the plane follows a target by itself, and after that.
enum class CamState { None, DfmEnter, DfmFollow, ToNormal };

/// Moves `CameraManager::tempCamera`: it rides with the plane, looks closer at the target, and glides back.
class CamStateMachine : public MonoSingleton<CamStateMachine> {
 public:
  void ChangeCamState(CamState state);
  /// At once back to the player's own camera.
  void ToNormalState();

  void LateUpdate() override;

 private:
  void Enter(CamState state);
  void Leave(CamState state);
  void Ride(Camera& camera);
  void Follow(Camera& camera);
  void GlideBack(Camera& camera);
  void Sway(Camera& camera, bool firing);
  void GoOnBack(Camera& camera);

  CamState currentState = CamState::None;
  double beginTime = 0;
  float fieldOfViewVelocity = 0, offsetVelocity = 0;
};
