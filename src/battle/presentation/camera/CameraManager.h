#pragma once
#include "core/MonoSingleton.h"

class Camera;

enum class CameraType { None = 0, TempCam = 1, MainCam = 2, HUDCam = 3, MovieCam = 4, SecCam = 5, WatchCam = 6 };

/// Through which camera a battle is seen. Of those that see the world exactly one draws.
class CameraManager : public MonoSingleton<CameraManager> {
 public:
  /// On its way from one to the next.
  Ref<Camera> tempCamera;
  /// That of the player's plane.
  Ref<Camera> mainCamera;
  Ref<Camera> HUDCamera;
  Ref<Camera> movieCamera;
  /// The player may turn it around his plane.
  Ref<Camera> secCamera;
  /// For those who only watch.
  Ref<Camera> watchCamera;

  Ref<Camera> CurrentCamera();
  bool IsCurCam(CameraType type) const;
  void ChangToCamera(const Ref<Camera>& camera);
  /// For films. Afterwards the player sees by his plane's camera again.
  void ShowMovieCamera(bool bringOutHUD);
  void UnShowMovieCamera(bool bringInHUD);

 protected:
  void Construct() override;
  void Release() override;

 private:
  Ref<Camera> currentCamera;
};
